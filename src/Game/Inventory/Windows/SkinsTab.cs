using System.Globalization;
using Keepshore.Engine.Canvases;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Objects;
using Keepshore.Engine.Tweens;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Monetization.Adverts;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;
using R3;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The tab of the hero's skins, with places for future ones. The hero in the window wears the chosen skin.</summary>
internal sealed class SkinsTab : CharacterTab
{
    private const string AdPlacement = "ad_rewarded_get_skin";

    private readonly UiTabSkinsView _view;
    private readonly ISkinsController _skins;
    private readonly ICurrencyController _purse;
    private readonly ILocalizationProvider _words;
    private readonly TweenSystem _tweens;
    private readonly RewardedOffer _offer;
    private readonly Func<string> _getHeroName;
    private readonly Action<string> _preview;
    private readonly Action _cheer;
    private string _lastSelectedSkinCellId = "";

    /// <param name="getHeroName">Returns the name of the hero's current template.</param>
    /// <param name="preview">Shows the hero with this template.</param>
    /// <param name="cheer">Lets the hero cheer after a purchase or a change.</param>
    public SkinsTab(
        UiTabSkinsView view, ISkinsController skins, ICurrencyController purse, Claims claims, ILocalizationProvider words, TweenSystem tweens, Func<string> getHeroName, Action<string> preview, Action cheer)
    {
        (_view, _skins, _purse, _words, _tweens, _getHeroName, _preview, _cheer) = (view, skins, purse, words, tweens, getHeroName, preview, cheer);
        view.buttonUseSkin.Clicked.Subscribe(_ => claims.Free(() => skins.ApplySkin(_lastSelectedSkinCellId), Celebrate)).TiedTo(view);
        view.buttonUnlockSoft.Clicked.Subscribe(_ => claims.ForTrade(Buy, Celebrate)).TiedTo(view);
        _offer = new RewardedOffer(claims, view.buttonUnlockRewarded, view.buttonUnlockTicket, () =>
        {
            string id = _lastSelectedSkinCellId;
            return () =>
            {
                skins.SkinSpendAdReward(id);
                skins.SkinUnlockIfRwCondition(id);
            };
        }, Celebrate);
        purse.OnCurrencyChange.Where(_ => view.Object.IsActiveInScene).Subscribe(_ => ShowButtons()).TiedTo(view);
    }

    public override void Show()
    {
        MakeCells();
        if (Find(_skins.GetIdFromModel(_getHeroName())) is { } worn)
            Select(worn);
    }

    private UiSkinCellView? Find(string? id) => _view.collectionSkinsCell.GetItems().FirstOrDefault(cell => cell.Id == id);

    private void MakeCells()
    {
        _view.collectionSkinsCell.Clear();
        foreach (var (id, skin) in _skins.GetSkinsData())
        {
            var cell = AddCell(id);
            cell.icon.Picture = _skins.GetSkinIcon(id);
            cell.caption.Text = _words.Get(skin.Name);
            ShowState(cell);
        }
        for (int i = 0; i < _view.lockedItemsCount; i++)
            AddCell(i.ToString(CultureInfo.InvariantCulture)).ShowState(static cell => cell.stateMysticRoot);
    }

    private UiSkinCellView AddCell(string id)
    {
        var cell = _view.collectionSkinsCell.AddItem();
        cell.Id = id;
        cell.selectedRoot.IsActive = id == _lastSelectedSkinCellId;
        cell.buttonSelect.Clicked.Subscribe(_ => Select(cell)).TiedTo(cell);
        return cell;
    }

    private void ShowState(UiSkinCellView cell)
    {
        string id = cell.Id;
        bool isOwned = _skins.IsAvailable(id), isForViews = _skins.HasUnlockRW(id, out int count);
        if (!isOwned && isForViews && count > 1 && _skins.GetRwCommonAccumulatedViews() >= count)
        {
            _skins.SkinUnlock(id);
            Punch(cell);
            isOwned = true;
        }
        cell.icon.IsGrey = !isOwned;
        if (isOwned)
        {
            if (id == _lastSelectedSkinCellId)
                MarkSeen(cell);
            else
                cell.attentionState.SetState(_skins.GetSkinDataVo(id) is { HasAplly: false } ? EAttentionState.New : EAttentionState.None);
            cell.ShowState(_skins.IsUsedSkin(id) ? static cell => cell.stateUsedRoot : static cell => cell.stateOwnedRoot);
        }
        else if (_skins.HasPrice(id, out var price))
        {
            cell.ShowState(static cell => cell.stateAvailableRoot);
            cell.uiCurrencyViewAvailable.Draw(price.Currency!.icon, price.Amount);
        }
        else if (isForViews)
        {
            cell.ShowState(count > 1 ? static cell => cell.stateAvailableRWBarRoot : static cell => cell.stateAvailableRWSingleRoot);
            int seen = _skins.GetRwCommonAccumulatedViews();
            (cell.textRwAccumulated.Text, cell.sliderRwCount.Value) = ($"{seen}/{count}", (float)seen / count);
        }
        else
        {
            cell.ShowState(static cell => cell.stateLockedRoot);
        }
    }

    private void Select(UiSkinCellView cell)
    {
        Find(_lastSelectedSkinCellId)?.selectedRoot.IsActive = false;
        cell.selectedRoot.IsActive = true;
        _lastSelectedSkinCellId = cell.Id;
        if (_skins.GetSkinData(cell.Id) is { } skin)
        {
            MarkSeen(cell);
            _preview(skin.Model);
        }
        ShowButtons();
    }

    private void MarkSeen(UiSkinCellView cell)
    {
        cell.attentionState.SetState(EAttentionState.None);
        if (_skins.GetSkinDataVo(cell.Id) is { HasAplly: false })
            _skins.SetHasApply(cell.Id, true);
    }

    private void ShowButtons()
    {
        string id = _lastSelectedSkinCellId;
        bool wasOffered = _view.buttonUnlockRewarded.Object.IsActive;
        foreach (var button in (SceneObject[])[_view.buttonUseSkin.Object, _view.buttonUnlockSoft.Object, _view.buttonUnlockRewarded.Object, _view.buttonUnlockTicket.Object, _view.buttonLocked])
            button.IsActive = false;
        if (_skins.GetSkinData(id) is not { } skin)
        {
            _view.descriptionText.Text = _words.Get("skin_locked_new");
            _view.buttonLocked.IsActive = true;
            return;
        }
        bool isOwned = _skins.IsAvailable(id);
        string description = isOwned ? skin.Description : skin.LockedDescription;
        _view.descriptionText.Text = description.Length > 0 ? _words.Get(description) : "";
        if (isOwned)
        {
            _view.buttonUseSkin.Object.IsActive = !_skins.IsUsedSkin(id);
        }
        else if (_skins.HasPrice(id, out var price))
        {
            _view.buttonUnlockSoft.Object.IsActive = true;
            _view.buttonUnlockSoft.IsInteractable = _purse.HasCurrency(price);
            _view.buttonUnlockSoftUiCurrencyViewBase.Draw(price.Currency!.icon, price.Amount);
        }
        else if (_skins.HasUnlockRW(id, out int count))
        {
            // A skin for several adverts accepts no tickets, only adverts that were watched.
            _offer.TakesTickets = count == 1;
            if (wasOffered)
                _offer.ChooseButton();
            else
                _offer.Present(AdPlacement);
        }
        else
        {
            _view.buttonLocked.IsActive = true;
        }
    }

    private bool Buy()
    {
        string id = _lastSelectedSkinCellId;
        if (_skins.IsAvailable(id) || !_skins.HasPrice(id, out var price) || !_purse.HasCurrency(price))
            return false;
        _skins.SkinUnlockForCurrency(id);
        return true;
    }

    private void Celebrate()
    {
        MakeCells();
        ShowButtons();
        if (Find(_lastSelectedSkinCellId) is { } cell)
            Punch(cell);
        _cheer();
    }

    private void Punch(UiSkinCellView cell) => _tweens.DoPunchScaleAnimation(cell).InRealTime();
}

public sealed class UiTabSkinsView : UiCharacterTabView
{
    public required Label descriptionText { get; init; }

    public required Button buttonUseSkin { get; init; }

    public required Button buttonUnlockSoft { get; init; }

    public required UiCurrencyViewBase buttonUnlockSoftUiCurrencyViewBase { get; init; }

    public required ButtonRewardSmart buttonUnlockRewarded { get; init; }

    public required Button buttonUnlockTicket { get; init; }

    /// <summary>Shown in place of the buttons when the skin can't be unlocked here.</summary>
    public required SceneObject buttonLocked { get; init; }

    public required UiCollection<UiSkinCellView> collectionSkinsCell { get; init; }

    /// <summary>Number of places for future skins.</summary>
    public int lockedItemsCount { get; init; } = 3;
}

/// <summary>One skin, with a part for each state that it can have.</summary>
public sealed class UiSkinCellView : UiView
{
    public string Id { get; set; } = "";

    public required Button buttonSelect { get; init; }

    public required Image icon { get; init; }

    public required Label caption { get; init; }

    public required SceneObject selectedRoot { get; init; }

    public required AttentionState attentionState { get; init; }

    /// <summary>The player owns the skin.</summary>
    public required SceneObject stateOwnedRoot { get; init; }

    /// <summary>The hero wears the skin.</summary>
    public required SceneObject stateUsedRoot { get; init; }

    /// <summary>The skin is won elsewhere.</summary>
    public required SceneObject stateLockedRoot { get; init; }

    /// <summary>The skin can be bought.</summary>
    public required SceneObject stateAvailableRoot { get; init; }

    public required UiCurrencyViewBase uiCurrencyViewAvailable { get; init; }

    /// <summary>Several adverts unlock the skin.</summary>
    public required SceneObject stateAvailableRWBarRoot { get; init; }

    public required Slider sliderRwCount { get; init; }

    public required Label textRwAccumulated { get; init; }

    /// <summary>One advert unlocks the skin.</summary>
    public required SceneObject stateAvailableRWSingleRoot { get; init; }

    /// <summary>A future skin.</summary>
    public required SceneObject stateMysticRoot { get; init; }

    public void ShowState(Func<UiSkinCellView, SceneObject> state)
    {
        foreach (var root in (SceneObject[])[stateOwnedRoot, stateUsedRoot, stateLockedRoot, stateAvailableRoot, stateAvailableRWBarRoot, stateAvailableRWSingleRoot, stateMysticRoot])
            root.IsActive = root == state(this);
        icon.Object.IsActive = !stateMysticRoot.IsActive;
    }
}
