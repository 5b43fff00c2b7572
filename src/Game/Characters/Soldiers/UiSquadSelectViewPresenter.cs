using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Composition;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Buildings;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Shell.Scenes;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using R3;

namespace Keepshore.Game.Characters.Soldiers;

/// <summary>Lists the yards that train by order, as long as the hero stands at one of them: a press calls one man more.</summary>
public sealed class UiSquadSelectViewPresenter(IBuildingsProvider buildings, IProductionCharacterExecuteSystem training, GameConfig config, TweenSystem tweens) : UiPresenter<UiSquadSelectView>, ITickable
{
    /// <summary>Who only walks by sees nothing.</summary>
    private const float Delay = .8f;

    private Tween _opening;

    public override void Initialize()
    {
        base.Initialize();
        View.Object.IsActive = false;
        SignalBus.GetStream<SignalLevelStart>().Take(1).Subscribe(_ => FollowZones()).TiedTo(Disposables);
    }

    public void Tick()
    {
        if (!IsShow())
            return;
        foreach (var item in View.collectionCharacterSelectItems.GetItems())
            Write(item);
    }

    private void FollowZones()
    {
        foreach (var entity in buildings.GetProduceZones())
        {
            if (entity.ProduceZone.Data.TriggerZoneActivate is not { } zone)
                continue;
            zone.OnActivate.Subscribe(_ => _opening = tweens.GameDelay(Delay, Open).TiedTo(zone)).TiedTo(Disposables);
            zone.OnDeactivate.Subscribe(_ => Close()).TiedTo(Disposables);
            zone.OnSwitchOff.Subscribe(_ => Close()).TiedTo(Disposables);
        }
    }

    private void Open()
    {
        View.collectionCharacterSelectItems.Clear();
        foreach (var entity in buildings.GetProductionsCharacter())
        {
            var yard = entity.ProductionCharacter.Data;
            if (yard.Character is not { } id || config.GetCharacterDataById(id) is not { Price: { Currency: { } currency } price } kind)
                continue;
            var item = View.collectionCharacterSelectItems.AddItem();
            item.Production = yard;
            (item.textCaption.Text, item.textPrice.Text, item.imageCurrencyIcon.Picture) = (Translate(kind.GetCaptionTemplateLocalize), price.Amount.ToFormatNumber(), currency.icon);
            item.buttonSelect.Clicked.Subscribe(_ => Order(yard)).TiedTo(item);
            Write(item);
        }
        View.ShowAnimation(this);
    }

    private void Close()
    {
        _opening.Kill();
        if (IsShow())
            View.HideAnimation(this);
    }

    private void Order(SoldierProduction yard)
    {
        if (training.CanOrder(yard))
            yard.QueueProduction++;
    }

    private void Write(UiCharacterSelectItem item)
    {
        var yard = item.Production!;
        item.buttonSelect.IsInteractable = training.CanOrder(yard);
        item.slider.Value = training.GetProgress(yard);
        var count = (training.CountOf(yard) + yard.QueueProduction, yard.GetMaxUnits);
        if (item.Count == count)
            return;
        item.Count = count;
        item.textCount.Text = $"{count.Item1}/{count.GetMaxUnits}";
    }
}

public sealed class UiSquadSelectView : UiViewCanvasGroup
{
    public required UiCollection<UiCharacterSelectItem> collectionCharacterSelectItems { get; init; }
}

/// <summary>One yard: whom it trains, how many there are, and the button that calls one more.</summary>
public sealed class UiCharacterSelectItem : UiView
{
    public required Label textCaption { get; init; }

    public required Label textPrice { get; init; }

    public required Label textCount { get; init; }

    public required Image imageCurrencyIcon { get; init; }

    public required Button buttonSelect { get; init; }

    /// <summary>The training of the next one.</summary>
    public required Slider slider { get; init; }

    public SoldierProduction? Production { get; set; }

    /// <summary>What the label says now.</summary>
    public (int, int) Count { get; set; }
}
