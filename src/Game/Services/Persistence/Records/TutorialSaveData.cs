/*
 * Keeps what was completed as a set, null until first saved.
 */
namespace Dova.Tutorial;

public struct TutorialSaveData
{
    public HashSet<string>? Completed;
}
