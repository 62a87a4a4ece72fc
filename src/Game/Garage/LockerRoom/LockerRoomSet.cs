/*
 * Registers a builder under the name LockerRoom before the first scene, and that builder assembles
 * the scene in code. Room, lights, locker and cameras hang from the root, the turntable from a
 * stage below it. Later steps take what earlier ones return: the celebration needs the lights and
 * the table, the duck needs the table and the locker, and the purchase events are wired last
 * because they need the wardrobe, the celebration and the rider's binder.
 */
using Dova.Art.Rooms;
using Dova.Customization;
using Dova.Engine;
using Dova.Engine.Animation;
using Dova.Engine.Cameras;
using Dova.Subscenes;
using Vell;

namespace Dova.UI;

/// <summary>Builds the locker room's scene.</summary>
static class LockerRoomSet
{
    /// <summary>The middle of what the tabs and an open list leave free.</summary>
    static readonly Vector2 BesideList = new(0.445f, 0.52f);

    /// <summary>On an upright screen tabs and list lie above him.</summary>
    const float BelowList = 1;

    [RunAtStart(StartMoment.BeforeFirstScene)]
    static void Register() => Scenes.Register("LockerRoom", Build);

    static void Build()
    {
        var root = new SceneObject("Locker room");
        var stage = new SceneObject("Wardrobe", root);
        root.AddComponent<LockerRoomScope>(scope => scope.wardrobeScene = stage);
        var view = root.AddComponent<ViewModelComponent>();
        root.AddComponent<LockerRoomScene>(scene => scene.musicEvent = LocationSet.Music);
        var room = new RoomArt(new DressingRoom(), DressingRoom.Walls, root);
        var lights = LocationSet.Lights(root, room, sunHeading: 32, sunHeight: 48);
        // The flap is kept because its Opened and Closed events show and hide the duck further
        // down.
        var locker = LocationSet.Flap(root, room, DressingRoom.Hinge,
            new Bounds(new(0, 0, -0.05f), new(DressingRoom.LockerWidth, DressingRoom.LockerHeight, 0)),
            TrackChannel.Rotation, opened: new Vector3(0, 115, 0));
        LocationSet.Camera(root, blendSeconds: 0.55f);

        // This turns whatever hangs below the stage, so the table, the rider's socket and the
        // duck, while room and cameras hang from the root and keep their heading.
        stage.Transform.LocalEulerAngles = new Vector3(0, 168, 0);
        var table = new SceneObject("Turntable", stage);
        room.Show(RoomPart.Plate, table);
        var rider = table.AddComponent<LockerRoomCharacterBinder>(binder =>
        {
            binder.socket = table;
            binder.character.To(view, nameof(LockerRoomViewModel.Character));
        });
        var celebration = LocationSet.Celebration(root, lights, table.Transform, DressingRoom.PlateRadius);
        SingingDuck.Create(table, locker).OnDanceStart.Add(celebration, party => party.Confetti());
        var wardrobe = stage.AddComponent<WardrobeScene>(scene =>
            (scene.lockerRoomCameraRig, scene.characterRotatorTable) = (Cameras(root), table.Transform));
        // PurchasedEventOf gives null for suites and bodies, and OfType drops those nulls, so only
        // the slots that have an event get flash, confetti and a rejoicing rider.
        foreach (var purchased in Enum.GetValues<WardrobeItemType>().Select(wardrobe.PurchasedEventOf).OfType<SceneEvent>())
        {
            purchased.Add(celebration, party => party.Flash());
            purchased.Add(celebration, party => party.Confetti());
            purchased.Add(rider, binder => binder.Rejoice());
        }
    }

    static LockerRoomCameraRig Cameras(SceneObject root)
    {
        var owner = new SceneObject("Cameras", root);
        var rig = owner.AddComponent<LockerRoomCameraRig>(cameras => cameras.cameras =
        [
            Shot(LockerRoomCameraType.Start, from: new(0, 1.15f, -4.3f), height: 0.78f, new(0.56f, 0.52f)),
            Shot(LockerRoomCameraType.Full, from: new(0, 1.15f, -3.8f), height: 0.8f),
            Shot(LockerRoomCameraType.Crop, from: new(0.1f, 1.42f, -1.7f), height: 1.36f),
            Shot(LockerRoomCameraType.Low, from: new(-0.5f, 0.55f, -1.75f), height: 0.2f),
            Shot(LockerRoomCameraType.Mid, from: new(-0.3f, 0.8f, -2.5f), height: 0.52f),
        ]);
        rig.Activate(LockerRoomCameraType.Start);
        return rig;

        // A shot that names no place of its own is put at BesideList with an upright depth of 1.
        // Start names (0.56, 0.52), so it keeps that place and its upright depth is null.
        VirtualCamera Shot(LockerRoomCameraType type, Vector3 from, float height, Vector2? withoutList = null)
        {
            var shot = LocationSet.Shot(owner, type.ToString(), from, new Vector3(0, height, 0), fieldOfView: 36);
            (shot.screenPlace, shot.uprightDepth) = (withoutList ?? BesideList, withoutList == null ? BelowList : null);
            return shot.Camera;
        }
    }
}
