/*
 * Keeps a row of bits for each layer; all layers touch until Set parts a pair.
 */
namespace Dova.Engine.Physics;

/// <summary>Which of the 32 layers touch which.</summary>
sealed class LayerRules
{
    readonly uint[] touched = new uint[32];

    public LayerRules() => Reset();

    public void Reset() => Array.Fill(touched, uint.MaxValue);

    public bool Touch(int a, int b) => (touched[a] >> b & 1) != 0;

    public void Set(int a, int b, bool touch)
    {
        // Both rows must change, since Touch reads only the row of its first layer.
        Set(ref touched[a], b, touch);
        Set(ref touched[b], a, touch);
    }

    static void Set(ref uint row, int layer, bool touch) => row = touch ? row | 1u << layer : row & ~(1u << layer);
}
