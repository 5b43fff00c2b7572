using Keepshore.Game.Data;
using Keepshore.Game.Platform;
using Keepshore.Game.Services.Analytics;

namespace Keepshore.Game.Economy.Currencies;

/// <summary>
/// Reports the player's gains and expenses to analytics. Consecutive gains of a currency form one event, which is sent when some
/// of it is spent, and vice versa. The rest is sent at a pause and at the end of the level.
/// </summary>
public sealed class ResourceMovements(SignalBus signals, IApplicationState application, Lifetime lifetime) : IInitializable, IDisposable
{
    private readonly Dictionary<string, CurrencySendAnalyticsEventData> _batches = [];

    public void Initialize()
    {
        application.OnPause.Where(static isPaused => isPaused).Subscribe(_ => SendAll()).TiedTo(lifetime);
        application.OnQuit.Subscribe(_ => SendAll()).TiedTo(lifetime);
    }

    /// <param name="total">Amount that the player had before.</param>
    public void Record(EResourceMovementType movement, CurrencyAmount amount, long total)
    {
        var batch = _batches.GetOrAdd(amount.Id, static id => new CurrencySendAnalyticsEventData(id));
        if (batch.Movement != movement)
        {
            Send(batch);
            batch.Movement = movement;
            batch.Total = total;
        }
        batch.Amount = CurrencyAmount.Sum(batch.Amount, amount.Amount);
    }

    public void Dispose() => SendAll();

    private void SendAll()
    {
        foreach (var batch in _batches.Values)
            Send(batch);
    }

    private void Send(CurrencySendAnalyticsEventData batch)
    {
        if (batch.Movement == EResourceMovementType.none)
            return;
        signals.SendAnalytics("resource_movement", ("movement", $"{batch.Movement}"), ("resource", batch.Resource), ("amount", batch.Amount),
            ("amount_total", batch.Total), ("source", ""));
        batch.Movement = EResourceMovementType.none;
        batch.Amount = 0;
    }

    private sealed class CurrencySendAnalyticsEventData(string resource)
    {
        public string Resource => resource;
        public EResourceMovementType Movement { get; set; }
        public long Amount { get; set; }

        /// <summary>Amount before the first of these movements.</summary>
        public long Total { get; set; }
    }
}

/// <summary>Direction of a movement. The names are sent to analytics.</summary>
public enum EResourceMovementType
{
    none = 0,
    income = 1,
    outcome = 2,
}
