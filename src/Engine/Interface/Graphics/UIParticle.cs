using Dova.Engine.Canvas2D;
using SkiaSharp;

namespace Dova.Engine.Interface;

/// <summary>Sprites that fly out of the element's rectangle: sparks, coins, confetti. Lengths are units of the canvas, y runs up.</summary>
public sealed class UIParticle : Graphic
{
    // Their own dice: decoration must not change how a race repeats.
    static readonly RandomSource Dice = new(1);
    static readonly SKPaint ParticlePaint = new();

    Particle[] particles = [];
    int count;
    float due;

    /// <summary>The sprite in each colour. Coloured while it is drawn, it would need a shader of its own, and the first confetti waited for that.</summary>
    SKImage[] pictures = [];
    SKImage? colored;

    /// <summary>What each particle looks like.</summary>
    public Sprite? Sprite;

    /// <summary>Each particle takes one of them.</summary>
    public Color[] Colors = [Color.White];

    /// <summary>Particles a second while it plays.</summary>
    public float Rate = 20;

    /// <summary>Particles at once when it begins to play.</summary>
    public int Burst;

    /// <summary>No more fly at once.</summary>
    public int MaxParticles = 200;

    /// <summary>Seconds; like speed and size it is drawn between x and y.</summary>
    public Vector2 Lifetime = new(0.6f, 1.2f);
    public Vector2 Speed = new(200, 400);
    public Vector2 Size = new(24, 40);

    /// <summary>The middle of the directions in degrees, 90 is up, and how far they spread around it.</summary>
    public float Direction = 90;
    public float Spread = 60;
    public Vector2 Gravity = new(0, -600);

    /// <summary>Degrees a second, to either side.</summary>
    public float Spin = 180;

    /// <summary>Size and opacity over a particle's life.</summary>
    public AnimationCurve SizeOverLife = AnimationCurve.Linear(0, 1, 1, 0.4f);
    public AnimationCurve OpacityOverLife = AnimationCurve.Linear(0, 1, 1, 0);

    /// <summary>Needs nobody to start it.</summary>
    public bool PlaysOnEnable;

    /// <summary>New particles come.</summary>
    public bool IsPlaying { get; private set; }

    protected internal override bool IsPlain => true;

    protected override float Reach => Math.Max(Speed.Y * Lifetime.Y + Gravity.Length() * Lifetime.Y * Lifetime.Y / 2, Size.Y);

    /// <summary>Lets the burst fly, and more at its rate.</summary>
    public void Play()
    {
        IsPlaying = true;
        for (var i = 0; i < Burst; i++)
            Emit();
    }

    /// <summary>Lets those that fly fly on.</summary>
    public void Stop() => IsPlaying = false;

    protected internal override void OnEnable()
    {
        base.OnEnable();
        if (PlaysOnEnable)
            Play();
    }

    protected internal override void OnDisable()
    {
        base.OnDisable();
        IsPlaying = false;
        count = 0;
    }

    protected internal override void OnUpdate()
    {
        var seconds = Time.UnscaledDeltaTime;
        for (var i = count - 1; i >= 0; i--)
        {
            ref var particle = ref particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Life)
            {
                particle = particles[--count];
                continue;
            }
            particle.Velocity += Gravity * seconds;
            particle.Place += particle.Velocity * seconds;
            particle.Turn += particle.Spin * seconds;
        }
        if (!IsPlaying)
            return;
        due += Rate * seconds;
        for (; due >= 1; due--)
            Emit();
    }

    protected internal override void Paint(SKCanvas canvas, Vector2 size, Color tint)
    {
        if (Sprite == null || count == 0)
            return;
        var picture = Sprite.Find(canvas.TotalMatrix.ScaleX * Size.Y / Sprite.Size.X);
        if (colored != picture || pictures.Length != Colors.Length)
            (colored, pictures) = (picture, Array.ConvertAll(Colors, color => InColor(picture, color)));
        var sampling = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.None);
        for (var i = 0; i < count; i++)
        {
            ref readonly var particle = ref particles[i];
            var part = particle.Age / particle.Life;
            var half = particle.Size * SizeOverLife.Evaluate(part) / 2;
            ParticlePaint.ColorF = new SKColorF(1, 1, 1, tint.A * OpacityOverLife.Evaluate(part));
            canvas.Save();
            canvas.Translate(size.X / 2 + particle.Place.X, size.Y / 2 - particle.Place.Y);
            canvas.RotateDegrees(-particle.Turn);
            canvas.DrawImage(pictures[particle.Color % pictures.Length], new SKRect(-half, -half, half, half), sampling, ParticlePaint);
            canvas.Restore();
        }
    }

    static SKImage InColor(SKImage picture, Color color)
    {
        using var surface = SKSurface.Create(new SKImageInfo(picture.Width, picture.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var filter = SKColorFilter.CreateBlendMode(color.ToSkiaBytes(), SKBlendMode.Modulate);
        using var paint = new SKPaint { ColorFilter = filter };
        surface.Canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, paint);
        return surface.Snapshot();
    }

    void Emit()
    {
        if (count >= MaxParticles)
            return;
        if (particles.Length < MaxParticles)
            Array.Resize(ref particles, MaxParticles);
        var area = Rectangle.Size;
        var angle = float.DegreesToRadians(Direction + Dice.Range(-Spread, Spread) / 2);
        particles[count++] = new Particle
        {
            Place = new Vector2(Dice.Range(-0.5f, 0.5f) * area.X, Dice.Range(-0.5f, 0.5f) * area.Y),
            Velocity = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * Dice.Range(Speed.X, Speed.Y),
            Life = Dice.Range(Lifetime.X, Lifetime.Y),
            Size = Dice.Range(Size.X, Size.Y),
            Turn = Dice.Range(0, 360),
            Spin = Dice.Range(-Spin, Spin),
            Color = Dice.Range(0, Colors.Length),
        };
    }

    struct Particle
    {
        public Vector2 Place, Velocity;
        public float Age, Life, Size, Turn, Spin;
        public int Color;
    }
}
