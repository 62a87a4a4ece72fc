/*
 * Gathers what the clips of an animator would do to a tree of objects, and writes the result once
 * a frame. The constructor gives each pair of object and channel one slot, which remembers its
 * state of rest. A frame runs from Begin, which puts the slots to rest, through BeginLayer, Add
 * for each clip and EndLayer for each layer from the bottom up, to Apply, which writes to the
 * objects. Sums and weights live in the slots, so layers can't be nested or interleaved.
 */
using Dova.Engine.Interface;
using Dova.Engine.Rendering;

namespace Dova.Engine.Animation;

/// <summary>Everything that the clips of one animator move, and what they make of it in this frame.</summary>
sealed class PoseMixer
{
    /// <summary>
    /// Has no slots or renderers, so its frames change nothing and it is never seen.
    /// </summary>
    public static readonly PoseMixer Empty = new();

    /// <summary>
    /// For each track of a clip, in order, the index of its slot, or -1 when its object wasn't
    /// found.
    /// </summary>
    readonly Dictionary<AnimationClip, int[]> slotsOfClips = [];
    /// <summary>
    /// Keeps failed searches as null too, so a missing path is looked for only once.
    /// </summary>
    readonly Dictionary<string, SceneObject?> targets = [];
    readonly List<Slot> found = [];
    readonly List<Renderer> renderers = [];
    readonly Slot[] slots = [];
    readonly SceneObject root = null!;
    bool isAdditive;

    PoseMixer() { }

    public PoseMixer(SceneObject root, AnimatorController controller)
    {
        this.root = root;
        foreach (var layer in controller.Layers)
            foreach (var state in layer.States)
            {
                Add(state.Clip);
                foreach (var entry in state.Blend)
                    Add(entry.Clip);
            }
        // Indices given out by Add stay valid, because the list is copied in order after the last
        // clip.
        slots = [.. found];
        // Collected once: a renderer added to the tree later doesn't count for IsSeen.
        root.GetComponentsInChildren(renderers, includeInactive: true);
    }

    public bool IsSeen
    {
        get
        {
            foreach (var renderer in renderers)
                if (renderer.IsVisible)
                    return true;
            return false;
        }
    }

    /// <summary>Gives the objects back their state of rest.</summary>
    public void Release()
    {
        // Begin restores the resting values, and Apply writes them to everything that a layer has
        // touched.
        Begin();
        Apply();
    }

    public void Begin()
    {
        foreach (var slot in slots)
            (slot.Value, slot.Rotation) = (slot.Rest, slot.RestRotation);
    }

    public void BeginLayer(bool additive)
    {
        isAdditive = additive;
        foreach (var slot in slots)
            (slot.Sum, slot.RotationSum, slot.Weight) = (Vector3.Zero, default, 0);
    }

    public void Add(AnimationClip clip, float time, float weight)
    {
        if (weight <= 0)
            return;
        // The clip must belong to the controller given to the constructor; any other has no entry
        // and throws.
        var places = slotsOfClips[clip];
        for (var i = 0; i < places.Length; i++)
        {
            if (places[i] < 0)
                continue;
            var slot = slots[places[i]];
            var track = clip.Tracks[i];
            var value = track.Evaluate(time, slot.Rest);
            slot.Weight += weight;
            if (slot.Channel != TrackChannel.Rotation)
            {
                // An additive layer counts only the change since the start of the clip, so at time
                // 0 it adds nothing.
                slot.Sum += (isAdditive ? value - track.Evaluate(0, slot.Rest) : value) * weight;
                continue;
            }
            var rotation = Rotations.Euler(value);
            // The turn since the start of the clip, which EndLayer multiplies onto the right of
            // the rotation below. At time 0 it is no turn at all.
            if (isAdditive)
                rotation = Quaternion.Inverse(Rotations.Euler(track.Evaluate(0, slot.Rest))) * rotation;
            // Two opposite quaternions are one rotation, and would cancel each other out.
            slot.RotationSum += rotation * (Quaternion.Dot(slot.RotationSum, rotation) < 0 ? -weight : weight);
        }
    }

    /// <summary>Lays the layer over those below. What only one side of a blend moves keeps the rest of its weight from there.</summary>
    public void EndLayer(float layerWeight)
    {
        foreach (var slot in slots)
        {
            // No clip of this layer moved the slot, so the layers below keep it; going on would
            // divide by a weight of zero.
            if (slot.Weight <= 0)
                continue;
            slot.Touched = true;
            if (slot.Channel == TrackChannel.Rotation)
            {
                // Normalizing loses the total weight, so the slerp below brings it back in.
                var rotation = Quaternion.Normalize(slot.RotationSum);
                slot.Rotation = isAdditive
                    ? slot.Rotation * Quaternion.Slerp(Quaternion.Identity, rotation, slot.Weight * layerWeight)
                    : Quaternion.Slerp(slot.Rotation, rotation, slot.Weight * layerWeight);
            }
            else
            {
                // An additive sum is weighted already. Otherwise the average is laid on by its
                // weight: if a clip with a share of 0.75 moves a slot to 4 and the other clip
                // leaves it alone, the sum 3 gives an average of 4, and over 0 at full layer
                // weight the result is 3.
                slot.Value = isAdditive
                    ? slot.Value + slot.Sum * layerWeight
                    : Vector3.Lerp(slot.Value, slot.Sum / slot.Weight, slot.Weight * layerWeight);
            }
        }
    }

    /// <summary>Things that no clip has moved yet are left to others, and so are those that have been taken out of the tree.</summary>
    public void Apply()
    {
        foreach (var slot in slots)
            if (slot.Touched && slot.Target.IsAlive() && (slot.Target == root || slot.Target.IsBelow(root)))
                slot.Write();
    }

    void Add(AnimationClip? clip)
    {
        // States may lack a clip or share one; a shared clip is entered once.
        if (clip == null || slotsOfClips.ContainsKey(clip))
            return;
        slotsOfClips.Add(clip, [.. clip.Tracks.Select(track =>
        {
            if (!targets.TryGetValue(track.Path, out var target))
                targets.Add(track.Path, target = Find(track.Path));
            if (target == null)
                return -1;
            // Tracks of different clips, or different paths to one object, must meet in one slot,
            // or they would overwrite each other instead of mixing.
            var known = found.FindIndex(slot => slot.Target == target && slot.Channel == track.Channel);
            if (known >= 0)
                return known;
            found.Add(new Slot(target, track.Channel));
            return found.Count - 1;
        })]);
    }

    /// <summary>
    /// An empty path is the root itself. After the Anywhere prefix, the rest may begin at any
    /// depth.
    /// </summary>
    SceneObject? Find(string path) =>
        path.Length == 0 ? root
        : path.StartsWith(AnimationTrack.Anywhere, StringComparison.Ordinal) ? FindBelow(root, path[AnimationTrack.Anywhere.Length..])
        : root.Find(path);

    /// <summary>
    /// Goes depth first and stops at the first object below which the whole path exists.
    /// </summary>
    static SceneObject? FindBelow(SceneObject at, string path) =>
        at.Find(path) ?? at.Children.Select(child => FindBelow(child, path)).FirstOrDefault(found => found != null);

    /// <summary>One channel of one object.</summary>
    sealed class Slot
    {
        public readonly SceneObject Target;
        public readonly TrackChannel Channel;
        /// <summary>
        /// Read when the mixer is built, so the objects must stand at rest then. Rotations are kept
        /// here as Euler angles, as the tracks give them, and in RestRotation for the mixing.
        /// </summary>
        public readonly Vector3 Rest;
        public readonly Quaternion RestRotation;
        /// <summary>
        /// Set for the alpha channel only, and added to the object if it has none.
        /// </summary>
        readonly CanvasGroup? group;

        public Vector3 Value, Sum;
        public Quaternion Rotation, RotationSum;
        public float Weight;
        /// <summary>
        /// Never cleared, so a slot once moved is still written after its clip ends, and goes back
        /// to rest.
        /// </summary>
        public bool Touched;

        public Slot(SceneObject target, TrackChannel channel)
        {
            (Target, Channel, RestRotation) = (target, channel, target.Transform.LocalRotation);
            group = channel == TrackChannel.Alpha ? target.GetComponent<CanvasGroup>() ?? target.AddComponent<CanvasGroup>() : null;
            Rest = channel switch
            {
                TrackChannel.Position => target.Transform.Rectangle?.AnchoredPosition3D ?? target.Transform.LocalPosition,
                TrackChannel.Rotation => target.Transform.LocalEulerAngles,
                TrackChannel.Scale => target.Transform.LocalScale,
                TrackChannel.Alpha => new Vector3(group!.Alpha),
                _ => new Vector3(target.ActiveSelf ? 1 : 0),
            };
        }

        public void Write()
        {
            switch (Channel)
            {
                // Must stand before the plain position case, which would otherwise take objects
                // with a rectangle too.
                case TrackChannel.Position when Target.Transform.Rectangle is { } rectangle:
                    rectangle.AnchoredPosition3D = Value;
                    break;
                case TrackChannel.Position:
                    Target.Transform.LocalPosition = Value;
                    break;
                case TrackChannel.Rotation:
                    Target.Transform.LocalRotation = Rotation;
                    break;
                case TrackChannel.Scale:
                    Target.Transform.LocalScale = Value;
                    break;
                case TrackChannel.Alpha:
                    group!.Alpha = Value.X;
                    break;
                default:
                    // Being active can't be mixed, so the greater share decides: 0.6 of active
                    // over inactive leaves it on.
                    Target.SetActive(Value.X > 0.5f);
                    break;
            }
        }
    }
}
