using Dova.Core.Cars;
using Dova.Engine;
using Dova.Engine.Interface;
using Dova.Engine.Rendering;
using Dova.UI.Motion;
using Dova.UI.Style;
using Vell;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>A rival's place over his head, with his name while he is the next to catch: more names couldn't be read.</summary>
[Companion(typeof(CanvasGroup))]
public sealed class RivalSign : Component
{
    /// <summary>Metres over the road.</summary>
    const float Height = 2.05f;

    /// <summary>Units from its foot to the top of its number.</summary>
    const float Tallness = 110;

    /// <summary>Metres from the camera: nearer it would hide the road.</summary>
    const float Nearest = 4.5f;

    /// <summary>From the upper left corner of the screen: there a sign would peep out from under the list of riders.</summary>
    static readonly Rect BehindStandings = new(0, -560, 470, 370);

    /// <summary>Units that it stays away from the sides of the screen.</summary>
    const float Margin = 24;

    /// <summary>Of the whole opacity a second. One that goes stands in the way of those who come.</summary>
    const float FadeSpeed = 6, LeavingSpeed = 15;

    /// <summary>Seconds in which it makes room for others.</summary>
    const float SmoothTime = 0.035f;

    static readonly TextStyle Number = Letters.Title.Outlined(6, 4), Leader = Number.Shaded(Tone.Of(0xFFF0A0, 0xFFAE1F));

    public RichText number = null!;
    public RichText name = null!;

    CanvasGroup group = null!;
    float aside, speed, nameOpacity;

    /// <summary>Right over its rider but below the toasts, from the middle of the screen.</summary>
    internal Vector2 Wish { get; private set; }

    /// <summary>As near to that as the list of riders leaves it.</summary>
    internal float WishAside { get; private set; }

    internal float Width => Math.Max(number.PreferredSize.X, HasName ? name.PreferredSize.X : 0);

    internal bool IsShown { get; private set; }

    internal int Place { get; private set; }

    internal bool HasName { get; set; }

    /// <summary>How far to the right there is room for it, from the middle of the screen.</summary>
    internal float Room { get; set; }

    internal static Element Create() => new Element("Sign").Size(0, 0).With<RivalSign>().Get(out RivalSign sign)
    [
        Text("", Letters.Label.Outlined(5, 4)).Named("Name").Literal().At(Anchor.Bottom).Get(out sign.name),
        Text("1", Number).Named("Number").At(Anchor.Bottom, 0, 36).Get(out sign.number)
    ];

    protected override void OnCreate() => group = GetComponent<CanvasGroup>()!;

    protected override void OnEnable() => (IsShown, Place, group.Alpha) = (false, 0, 0);

    /// <summary>Finds out where its rider is, and whether he is to be seen.</summary>
    /// <param name="ceiling">No sign rises above it, from the middle of the screen.</param>
    internal void Look(CameraComponent camera, RectTransform screen, float ceiling)
    {
        var rider = GetComponent<ViewModelComponent>()?.ViewModel as RiderProgressViewModel;
        var sign = rider?.Car?.CarViewModel.RaceWidget.Value as PlaceIndicatorViewModel;
        // Also while he can't be seen, so that its picture is there when he can.
        name.Text = sign is { IsNamePlace.Value: true } ? sign.Name.Value ?? "" : "";
        IsShown = sign is { IsActive.Value: true } && !rider!.Car!.CarViewModel.IsDemolished.Value;
        if (!IsShown)
            return;
        var point = camera.WorldToViewportPoint(rider!.Car!.Car.Transform.Position + camera.Transform.Up * Height);
        IsShown = point is { Z: > Nearest, X: > 0 and < 1, Y: > 0 and < 1 };
        if (!IsShown)
            return;
        var over = (new Vector2(point.X, point.Y) - new Vector2(0.5f)) * screen.Size;
        Wish = over with { Y = Math.Min(over.Y, ceiling - Tallness) };
        var fromCorner = Wish + new Vector2(screen.Size.X, -screen.Size.Y) / 2;
        IsShown = !BehindStandings.Contains(fromCorner);
        if (!IsShown)
            return;
        var reach = (screen.Size.X - Width) / 2 - Margin;
        Wish = Wish with { X = Math.Clamp(Wish.X, -reach, reach) };
        var isBesideStandings = fromCorner.Y > BehindStandings.Y && fromCorner.Y < BehindStandings.YMax;
        WishAside = isBesideStandings ? Math.Max(Wish.X, BehindStandings.XMax + (Width - screen.Size.X) / 2) : Wish.X;
        if (Place == sign!.Place.Value)
            return;
        Place = sign.Place.Value;
        number.Text = Numerals.Of(Place);
        number.FontMaterial = (Place == 1 ? Leader : Number).Look;
    }

    internal void Move()
    {
        if (IsShown)
        {
            var goal = Room - Wish.X;
            aside = group.Alpha == 0 ? goal : Smooth.Damp(aside, goal, ref speed, SmoothTime, Time.DeltaTime);
            Transform.Rectangle!.AnchoredPosition = Wish with { X = Wish.X + aside };
        }
        group.Alpha = Numbers.MoveTowards(group.Alpha, IsShown ? 1 : 0, (IsShown ? FadeSpeed : LeavingSpeed) * Time.DeltaTime);
        nameOpacity = HasName ? Numbers.MoveTowards(nameOpacity, 1, FadeSpeed * Time.DeltaTime) : 0;
        name.Color = name.Color.WithAlpha(nameOpacity);
    }
}
