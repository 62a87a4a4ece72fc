namespace Brimlo.Native;

/// <summary>What the publisher's side does on a desktop. Tests write it to meet the cases that players rarely do.</summary>
public sealed class ZalboScript
{
    /// <summary>As on a machine whose publisher never answers.</summary>
    public bool NeverInitializes { get; set; }

    /// <summary>Delivered in place of the configuration that the content folder holds.</summary>
    public string? Configuration { get; set; }

    /// <summary>False refuses every advert.</summary>
    public bool HasAdverts { get; set; } = true;

    /// <summary>The peace that the player has after the start and after each interstitial.</summary>
    public TimeSpan InterstitialInterval { get; set; } = TimeSpan.FromMinutes(30);

    /// <summary>How long an advert runs when nothing shows it.</summary>
    public double AdvertSeconds { get; set; } = 0.5;

    /// <summary>Whether the next adverts are watched to their end; those after them are.</summary>
    public Queue<bool> Outcomes { get; } = new();

    /// <summary>What comes of the next payments that the player agrees to; those after them are paid.</summary>
    public Queue<PaymentOutcome> Payments { get; } = new();

    /// <summary>Takes the first of <see cref="Payments"/>.</summary>
    public PaymentOutcome NextPayment() => Payments.TryDequeue(out var outcome) ? outcome : PaymentOutcome.Paid;
}
