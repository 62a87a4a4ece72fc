using Dova.Engine;
using Dova.Engine.Tasks;

namespace Brimlo.Native;

/// <summary>How a visit to the till ends. A deferred payment gets its answer at the next start.</summary>
public enum PaymentOutcome { Paid, Cancelled, Failed, NoConnection, Deferred }

/// <summary>A purchase at the practice till, which charges nothing. It waits until somebody answers; only the first answer counts.</summary>
public sealed class Checkout
{
    Action<PaymentOutcome>? closed;

    Checkout(string productId, decimal price, string currency, Action<PaymentOutcome> closed) =>
        (ProductId, Price, Currency, this.closed) = (productId, price, currency, closed);

    static Checkout() => App.Resetting += () => Till = null;

    /// <summary>Puts a checkout before the player. Without one nothing can be bought.</summary>
    public static Action<Checkout>? Till { get; set; }

    /// <summary>As the game's catalogue names it.</summary>
    public string ProductId { get; }

    /// <summary>What it would cost.</summary>
    public decimal Price { get; }

    /// <summary>The ISO code of the price.</summary>
    public string Currency { get; }

    /// <summary>False when there is no till. The callback comes on the main thread, never inside a call.</summary>
    public static bool TryOpen(string productId, decimal price, string currency, Action<PaymentOutcome> closed)
    {
        Till?.Invoke(new Checkout(productId, price, currency, closed));
        return Till != null;
    }

    /// <summary>The player agrees; gives what came of it.</summary>
    public PaymentOutcome Buy() => Close(closed == null ? PaymentOutcome.Cancelled : ZalboNative.Script.NextPayment());

    /// <summary>The player walks away.</summary>
    public void Cancel() => Close(PaymentOutcome.Cancelled);

    PaymentOutcome Close(PaymentOutcome outcome)
    {
        if (closed is { } callback)
            MainThread.Run(() => callback(outcome));
        closed = null;
        return outcome;
    }
}
