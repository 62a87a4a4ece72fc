using Dova.Engine;
using Dova.Engine.Interface;
using Dova.UI.Style;
using Vell;
using static Dova.Engine.Interface.Elements;
using static Dova.UI.Style.Kit;

namespace Dova.UI;

/// <summary>Sweeps a needle to and fro over the sectors, and reports the one under it from its first frame on.</summary>
public sealed class MultiplierBar : ComponentBinder
{
    const int Sectors = RewardMultiplierViewModel.Sectors;
    const float Height = 112;

    /// <summary>Seconds in which the sector that the needle hit shows off.</summary>
    const float HitTime = 0.4f;

    static readonly Tone[] SectorTones = [Tones.Blue, Tones.Sky, Tones.Gold, Tones.Sky, Tones.Blue];

    public BindingInfo isPlaying = BindingInfo.Variable<bool>();
    public BindingInfo speed = BindingInfo.Variable<float>();
    public BindingInfo sectorEntered = BindingInfo.Command<int>();
    public RectTransform needle = null!;
    public Transform[] labels = [];

    VariableBinding<bool> playing = null!;
    VariableBinding<float> pace = null!;
    CommandBinding<int> report = null!;
    float sweeps, hit;
    int sector;

    public static Element Build(Model<RewardMultiplierViewModel> model, float width)
    {
        Element[] labels = [.. Enumerable.Range(0, Sectors).Select(slot =>
            Text(model.Say("finish.times", m => m.GetSlotMultiplier(slot)), Letters.Value.Outlined(5, 4)).At(Anchor.Center))];
        var needle = Panel(new PlateStyle(Tones.White) { Radius = 5, Light = 0, Outline = 3.5f, OutlineColor = Palette.Navy })
            .Named("Needle").Size(12 + (Height + 36) * Metrics.Slant, Height + 36);
        var lean = Height * Metrics.Slant;
        return new Element("Multiplier").Wants(width, Height + 36)
        [
            InSectors(slot => Panel(new PlateStyle(SectorTones[slot]) { Radius = 8, Light = 0.7f, Outline = 4 })),
            Group("Way").Fill(new Edges(lean / 2, 0))[needle],
            // Over the needle, which would cross out the very number that it hits.
            InSectors(slot => new Element("Label")[labels[slot]])
        ].With<MultiplierBar>(bar =>
        {
            model.Bind(bar.isPlaying, m => m.PlayAnimation);
            model.Bind(bar.speed, m => m.Speed);
            model.Bind(bar.sectorEntered, m => m.Sector);
            (bar.needle, bar.labels) = (needle.Rectangle, Array.ConvertAll(labels, label => label.Object.Transform));
        });

        Element InSectors(Func<int, Element> create) => Row(4 - lean, Anchor.Center).At(Anchor.Center)
            [[.. Enumerable.Range(0, Sectors).Select(slot => create(slot).Wants((width - lean) / Sectors - 4 + lean, Height))]];
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        playing = RegisterVariable<bool>(isPlaying).GetBinding();
        pace = RegisterVariable<float>(speed).GetBinding();
        report = RegisterCommand<int>(sectorEntered).GetBinding();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (sweeps, hit, sector) = (0, 0, -1);
    }

    protected override void OnUpdate()
    {
        if (!playing.GetValueOrDefault(false))
        {
            ShowHit();
            return;
        }
        sweeps += pace.GetValueOrDefault(1) * Time.UnscaledDeltaTime;
        var place = 1 - MathF.Abs(sweeps % 2 - 1);
        needle.AnchorMin = needle.AnchorMax = new Vector2(place, 0.5f);
        var now = Math.Min((int)(place * Sectors), Sectors - 1);
        if (now == sector)
            return;
        sector = now;
        for (var i = 0; i < Sectors; i++)
            labels[i].LocalScale = new Vector3(i == sector ? 1.3f : 1);
        report.Property.Execute(sector);
    }

    void ShowHit()
    {
        if (sector < 0 || hit >= 1)
            return;
        hit = Math.Min(1, hit + Time.UnscaledDeltaTime / HitTime);
        labels[sector].LocalScale = new Vector3(1.3f + 0.2f * hit + 0.6f * MathF.Sin(MathF.PI * hit));
    }
}
