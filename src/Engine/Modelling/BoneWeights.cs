/*
 * Builds the four-bone weights of a vertex from one bone, from a weight for each bone, or from two
 * existing sets. Blend spreads both sets over a table indexed by bone number through Gather, then
 * hands it to Strongest, which picks four and scales them to a sum of 1.
 */
namespace Dova.Engine.Modelling;

/// <summary>Shares vertices among bones.</summary>
public static class BoneWeights
{
    /// <summary>Follows this bone alone.</summary>
    public static BoneWeight Rigid(int bone) => new((byte)bone, 0, 0, 0, 1, 0, 0, 0);

    /// <summary>Keeps the four strongest bones and makes their weights add up to 1.</summary>
    public static BoneWeight Strongest(ReadOnlySpan<float> weightPerBone)
    {
        Span<int> bones = [0, 0, 0, 0];
        Span<float> weights = [0, 0, 0, 0];
        for (var bone = 0; bone < weightPerBone.Length; bone++)
        {
            var weight = weightPerBone[bone];
            // The slots stay sorted from strong to weak. A weight climbs only past smaller ones,
            // so of equals the earlier bone stays ahead, and a weight of 0 never enters.
            var slot = 4;
            while (slot > 0 && weight > weights[slot - 1])
                slot--;
            if (slot == 4)
                continue;
            for (var lower = 3; lower > slot; lower--)
            {
                bones[lower] = bones[lower - 1];
                weights[lower] = weights[lower - 1];
            }
            bones[slot] = bone;
            weights[slot] = weight;
        }
        // At least one weight must be above 0, as the sum is the divisor. Weights 0.1, 0.5, 0,
        // 0.4, 0.3 and 0.3 keep bones 1, 3, 4 and 5, divided by 1.5.
        var total = weights[0] + weights[1] + weights[2] + weights[3];
        return new BoneWeight((byte)bones[0], (byte)bones[1], (byte)bones[2], (byte)bones[3],
            weights[0] / total, weights[1] / total, weights[2] / total, weights[3] / total);
    }

    /// <summary>Of the bones of both, the four strongest stay.</summary>
    public static BoneWeight Blend(BoneWeight from, BoneWeight to, float amount)
    {
        if (from == to)
            return from;
        // One entry for each value a byte can have, so no bone number falls outside.
        Span<float> all = stackalloc float[256];
        all.Clear();
        Gather(all, from, 1 - amount);
        Gather(all, to, amount);
        return Strongest(all);
    }

    /// <summary>The same weights on other bone numbers.</summary>
    public static BoneWeight Renamed(this BoneWeight weight, Func<int, int> rename) => weight with
    {
        Bone0 = (byte)rename(weight.Bone0),
        Bone1 = (byte)rename(weight.Bone1),
        Bone2 = (byte)rename(weight.Bone2),
        Bone3 = (byte)rename(weight.Bone3)
    };

    /// <summary>
    /// Adds instead of assigning: a bone may occur in both sets, and unused slots name bone 0 with
    /// weight 0, which must not wipe out its real share.
    /// </summary>
    static void Gather(Span<float> all, BoneWeight weight, float factor)
    {
        all[weight.Bone0] += weight.Weight0 * factor;
        all[weight.Bone1] += weight.Weight1 * factor;
        all[weight.Bone2] += weight.Weight2 * factor;
        all[weight.Bone3] += weight.Weight3 * factor;
    }
}
