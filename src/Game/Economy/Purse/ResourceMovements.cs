using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Shell;
using Keepshore.Game.Shell.Analytics;
using R3;

namespace Keepshore.Game.Economy.Purse;

/// <summary>
/// Tells the publisher what the player gains and spends. What is gained of a currency in a row is one event, sent when some of it is
/// spent, and the other way round; a pause and the end of the level send the rest.
/// </summary>
public sealed class ResourceMovements(SignalBus signals, IApplicationState application, Lifetime lifetime) : IInitializable, IDisposable
{
    private readonly Dictionary<string, CurrencySendAnalyticsEventData> _batches = [];

    public void Initialize()
    {
        application.OnPause.Where(static isPaused => isPaused).Subscribe(_ => SendAll()).TiedTo(lifetime);
        application.OnQuit.Subscribe(_ => SendAll()).TiedTo(lifetime);
    }

    /// <param name="total">What the player had before.</param>
    public void Record(EResourceMovementType movement, CurrencyAmount amount, long total)
    {
        if (!_batches.TryGetValue(amount.Id, out var batch))
            _batches.Add(amount.Id, batch = new CurrencySendAnalyticsEventData(amount.Id));
        if (batch.Movement != movement)
        {
            Send(batch);
            (batch.Movement, batch.Total) = (movement, total);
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
        signals.Fire(new SignalAnalyticsCustomSend("resource_movement", new Dictionary<string, object>
        {
            ["movement"] = $"{batch.Movement}",
            ["resource"] = batch.Resource,
            ["amount"] = batch.Amount,
            ["amount_total"] = batch.Total,
            ["source"] = "",
        }));
        (batch.Movement, batch.Amount) = (EResourceMovementType.none, 0);
    }

    private sealed class CurrencySendAnalyticsEventData(string resource)
    {
        public string Resource => resource;

        public EResourceMovementType Movement { get; set; }

        public long Amount { get; set; }

        /// <summary>Before the first of these movements.</summary>
        public long Total { get; set; }
    }
}

/// <summary>The names are those that the publisher gets.</summary>
public enum EResourceMovementType
{
    none = 0,
    income = 1,
    outcome = 2,
}
