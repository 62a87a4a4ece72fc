using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Canvas2D;
using Dova.Engine.Rendering;
using Dova.UI.Style;

namespace Dova.UI;

/// <summary>A rival's place and name over his head. It faces the camera, and grows with the distance so that it stays readable.</summary>
[ExecutionOrder(900)]
public sealed class PlaceIndicator : Component
{
    const float Height = 2.05f, FadeSpeed = 5;
    const float NumberSize = 0.95f, NameSize = 0.24f;

    /// <summary>Metres from the camera: nearer it would hide the road, and further it begins to grow.</summary>
    const float Nearest = 4.5f, GrowsFrom = 11;

    static readonly TextLook Look = new() { Outline = 9, Drop = 6, OutlineColor = Palette.Navy };
    static readonly TextLook Gold = new() { Outline = 9, Drop = 6, OutlineColor = Palette.Navy, Top = Color.Rgb(0xFFF0A0), Bottom = Color.Rgb(0xFFAE1F) };
    static readonly Dictionary<int, Sprite> Pictures = [];

    CarViewModel car = null!;
    SpriteRenderer number = null!;
    WorldText name = null!;
    float opacity;

    public static void AddTo(CarScope car)
    {
        var owner = new SceneObject("Place", car.Owner);
        var number = new SceneObject("Number", owner).AddComponent<SpriteRenderer>();
        number.Transform.LocalPosition = Vector3.UnitY * 0.5f;
        var name = new SceneObject("Name", owner).AddComponent<WorldText>(text => (text.Size, text.FontMaterial) = (NameSize, Look));
        name.Transform.LocalPosition = Vector3.UnitY * 0.1f;

        // Drawn now, so that overtaking never has to.
        NumberOf(car.Resolve<CarIdentityData>().Index);
        NumberOf(car.Resolve<CarIdentityData>().Index + 1);
        owner.AddComponent<PlaceIndicator>(added => (added.car, added.number, added.name) = (car.Resolve<CarViewModel>(), number, name));
    }

    protected override void OnLateUpdate()
    {
        if (car.RaceWidget.Value is not PlaceIndicatorViewModel model || CameraComponent.Main?.Transform is not { } camera)
            return;
        var place = Transform.Parent!.Position + camera.Up * Height;
        var distance = Vector3.Distance(place, camera.Position);
        var isShown = model.IsActive.Value && !car.IsDemolished.Value && distance > Nearest;
        opacity = Numbers.MoveTowards(opacity, isShown ? 1 : 0, FadeSpeed * Time.DeltaTime);
        Transform.SetPose(place, camera.Rotation);
        Transform.LocalScale = new Vector3(MathF.Pow(distance / GrowsFrom, 0.7f));
        if (isShown && NumberOf(model.Place.Value) is var sprite && sprite != number.Sprite)
            (number.Sprite, number.Size) = (sprite, sprite.Size * (NumberSize / sprite.Size.Y));
        name.Text = model.IsNamePlace.Value ? model.Name.Value ?? "" : "";
        number.Color = name.Color = Color.White.WithAlpha(opacity);
        number.Enabled = name.GetComponent<SpriteRenderer>()!.Enabled = opacity > 0;
    }

    static Sprite NumberOf(int place)
    {
        if (!Pictures.TryGetValue(place, out var sprite))
            Pictures[place] = sprite = new Sprite(WorldText.Draw($"{place}", Font.Display, Color.White, place == 1 ? Gold : Look));
        return sprite;
    }
}
