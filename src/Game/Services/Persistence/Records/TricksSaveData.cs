/*
 * Carries one availability flag, which reads false until it is saved.
 */
namespace Dova.Core.Cars;

public struct TricksSaveData
{
    public bool IsAvailable;
}
