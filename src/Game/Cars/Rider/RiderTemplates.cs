/*
 * Registers two factories for each physique and builds the rider in them. Both go through Build,
 * which makes the skeleton, the body IK, the binding to the outfit's view model and a socket for
 * each wardrobe slot. Looks are added only where there is a renderer. Racing then adds the ragdoll
 * and effects, and the moving hair and cloth if there is an outfit mesh; Standing puts the rider
 * on a seat with two footholds instead.
 */
using Dova.Art.Riders;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Audio;
using Dova.Engine.Rendering;
using Vell;

namespace Dova.CharacterMeta;

/// <summary>
/// The bodies, under "Riders/" for vehicles and under "Riders/LockerRoom/" on their own feet. Each finds its outfit in the nearest
/// view model above it. Where nothing is drawn they have no meshes, and are otherwise the same.
/// </summary>
public static class RiderTemplates
{
    /// <summary>
    /// Each slot gets a socket of its own in Build. Cover and the head's list of hidden parts look
    /// sockets up by slot, so a slot missing here would fail there.
    /// </summary>
    static readonly WardrobeItemType[] Slots =
    [
        WardrobeItemType.Shoes, WardrobeItemType.Bottom, WardrobeItemType.Top, WardrobeItemType.Head, WardrobeItemType.FaceMask,
        WardrobeItemType.FaceDetail,
    ];

    /// <summary>
    /// Runs before the first scene, so that the templates can be found by name from then on.
    /// Nothing is built yet; the factories do that when they are called.
    /// </summary>
    [RunAtStart(StartMoment.BeforeFirstScene)]
    public static void Register()
    {
        foreach (var physique in Physique.All)
        {
            Templates.Register($"Riders/{physique.Id}", () => Racing(physique));
            Templates.Register($"Riders/LockerRoom/{physique.Id}", () => Standing(physique));
        }
    }

    static SceneObject Racing(Physique physique)
    {
        var rider = new SceneObject(physique.Id);
        var bones = Build(rider, physique, "CharacterViewModel");
        // Needs the bones from Build, and must come before LooseHair, which looks up the
        // RagdollController that is added here.
        RagdollRecipe.AddTo(rider, bones);
        rider.AddComponent<CharacterEffects>(effects => effects.trickStarted = Assets.Load<SoundEvent>("audio/effects/trick-started"));
        // AddLooks adds the outfit mesh, so without a renderer there is none, and the parts that
        // only move hair and cloth are left out.
        if (rider.GetComponent<OutfitMesh>() is { } outfit)
        {
            var hair = rider.AddComponent<Animator>(animator =>
                (animator.Controller, animator.CullsCompletely) = (RiderAnimators.Hair, true));
            // The wind goes only to those meshes of the outfit that cast no shadow.
            rider.AddComponent<RiderAnimatorController>(controller => (controller.riderAnimator, controller.clothRenderers) =
                (hair, [.. outfit.Renderers.Where(renderer => renderer.Shadows == ShadowCasting.Off)]));
            rider.AddComponent<LooseHair>(loose =>
                (loose.ragdoll, loose.tail) = (rider.GetComponent<RagdollController>()!, bones[(int)Bone.Tail]));
        }
        return rider;
    }

    static SceneObject Standing(Physique physique)
    {
        var stand = new SceneObject(physique.Id);
        // The stand itself is the saddle, so the hips are measured from its origin. It has no
        // grips, so the hands get no anchor and hang beside the pelvis.
        var seat = RiderSeat.Build(stand, new SeatAnchors(stand.Transform, Foot(-1), Foot(1)), Postures.Stand);
        seat.startingRider = new SceneObject("Rider", seat.Owner);
        Build(seat.startingRider, physique, "CurrentCharacter");
        stand.AddComponent<Animator>(animator => (animator.Controller, animator.IsUnscaled) = (RiderAnimators.LockerRoom, true));
        return stand;

        // A side of -1 is left and 1 is right, which puts the feet 0.27 apart and a little
        // forward.
        Transform Foot(int side) =>
            new SceneObject("Foothold", stand) { Transform = { LocalPosition = new(0.135f * side, 0, 0.06f) } }.Transform;
    }

    /// <param name="outfitPath">The property of the view model above that holds his <see cref="CharacterViewModel"/>.</param>
    static Transform[] Build(SceneObject rider, Physique physique, string outfitPath)
    {
        var bones = Skeleton.CreateBones(rider);
        AddBodyIK(rider, bones);
        // Racing and Standing differ in this path. The character binder and the body's morph data
        // both take their view model from this one holder.
        var outfit = rider.AddComponent<BindableViewModelComponent>(holder =>
            (holder.expectedViewModelType, holder.bindingInfo.path, holder.bindingInfo.forceDynamicBinding) =
                (typeof(CharacterViewModel), outfitPath, true));
        var sockets = Slots.ToDictionary(slot => slot, slot => new SceneObject($"{slot} socket", rider)
            .AddComponent<WardrobeSocket>(socket => (socket.type, socket.rootBone) = (slot, bones[0])));
        // Under a closed helmet there is no room for a beard either.
        sockets[WardrobeItemType.Head].coverParts = [sockets[WardrobeItemType.FaceMask].Owner, sockets[WardrobeItemType.FaceDetail].Owner];
        // Must follow the head's list above, because Cover adds to that list.
        if (WorldRenderer.Current != null)
            AddLooks(rider, physique, bones, outfit, sockets);
        var hair = new SceneObject("Hair socket", rider).AddComponent<HairSocket>(socket => socket.rootBone = bones[0]);
        rider.AddComponent<CharacterViewBinder>(binder => (binder.wardrobeSockets, binder.hairSocket) = ([.. sockets.Values], hair))
            .Follow(outfit);
        return bones;
    }

    static void AddBodyIK(SceneObject rider, Transform[] bones)
    {
        rider.AddComponent<FullBodyIK>(body =>
        {
            (body.Pelvis, body.Spine, body.Chest, body.Neck, body.Head) =
                (Of(Bone.Pelvis), Of(Bone.Spine), Of(Bone.Chest), Of(Bone.Neck), Of(Bone.Head));
            (body.LeftArm, body.RightArm) = (Limb(Bone.HandL), Limb(Bone.HandR));
            (body.LeftLeg, body.RightLeg) = (Limb(Bone.FootL), Limb(Bone.FootR));
            (body.LeftArm.Girdle, body.RightArm.Girdle) = (Of(Bone.ShoulderL), Of(Bone.ShoulderR));
        });

        Transform Of(Bone bone) => bones[(int)bone];

        // Walks up from the hand or foot, so exactly one bone must lie between the end and the
        // upper one: foot, shin, thigh.
        IKLimb Limb(Bone end) => new() { End = Of(end), Lower = Of(end).Parent!, Upper = Of(end).Parent!.Parent! };
    }

    static void AddLooks(SceneObject rider, Physique physique, Transform[] bones, ViewModelComponent outfit,
        Dictionary<WardrobeItemType, WardrobeSocket> sockets)
    {
        var morpher = rider.AddComponent<WardrobeMorpher>();
        // Comes before the loop below, or the renderers would only be put on the waiting list.
        morpher.Init(BodyMorph.DataOf(physique.Build));
        var body = new SceneObject($"{physique.Build} body", rider);
        var parts = physique.Parts.ToDictionary(part => part, part => WornGarment.Add(body, part, Physique.Underwear, bones));
        // The morpher holds one prepared mesh at a time, so each renderer must be applied before
        // the next is prepared.
        foreach (var renderer in parts.Values.SelectMany(part => part.levels))
        {
            morpher.PrepareMorph(renderer);
            morpher.ApplyMorph();
        }
        Cover(WardrobeItemType.Shoes, Garments.Feet);
        Cover(WardrobeItemType.Bottom, Garments.Legs);
        Cover(WardrobeItemType.Top, Garments.Trunk, Garments.Hands);
        Cover(WardrobeItemType.Head, physique.Head);
        var shape = rider.AddComponent<WardrobeItemConfigToMorphDataOperator>(toMorph =>
            toMorph.fromBinding.To(outfit, nameof(CharacterViewModel.Body)));
        // From here on a change of the view model's Body reaches the morpher through the operator,
        // and clothes prepared afterwards are fitted to the new body.
        rider.AddComponent<WardrobeMorpherBinder>(binder => binder.wardrobeMorpher = morpher).morphData.To(shape, "Value");
        OutfitMesh.Add(rider, bones, physique.Complexion);

        // Names the body parts that an item in this slot hides. At least one is required, since
        // the first is looked at below.
        void Cover(WardrobeItemType slot, params Garment[] hidden)
        {
            // Keeps what is listed already: the head socket has the face mask and face detail from
            // Build.
            sockets[slot].coverParts = [.. sockets[slot].coverParts, .. hidden.Select(part => parts[part].Owner)];
            // The first part decides for the whole slot, so for a top the trunk counts and the
            // hands don't.
            sockets[slot].morpher = hidden[0].IsTied ? morpher : null;
        }
    }
}
