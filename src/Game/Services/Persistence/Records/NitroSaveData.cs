/*
 * Keeps two independent nitro flags, both false until they are saved.
 */
namespace Dova.Core.Cars;

public struct NitroSaveData
{
    public bool IsAvailable;
    public bool IsEarlyNitroUseItemReceived;
}
