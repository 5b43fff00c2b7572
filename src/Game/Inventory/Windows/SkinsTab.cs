/*
 * Lists the skins as cells and lets the player wear, buy or unlock the chosen one. Show rebuilds
 * the cells and selects the worn skin; Select then moves the highlight, dresses the hero on the
 * stage and has ShowButtons work out what can be done. Cells, buttons and claims share one piece
 * of state, the selected id. Each claim gets Celebrate as its follow-up, which draws cells and
 * buttons again from what the skins controller then reports.
 */
using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Services.Analytics;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Effects;
using Keepshore.Game.Ui.Localization;
using Keepshore.Game.Ui.Widgets;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The tab of the hero's skins, with places for future ones. The hero in the window wears the chosen skin.</summary>
public sealed class SkinsTab(
    ISkinsController skins, ICharactersController characters, HeroStage stage, ICurrencyController purse, Claims claims, ILocalizationProvider words,
    TweenSystem tweens)
    : CharacterTab<UiTabSkinsView>(EFeatureUnlockType.Customization)
{
    private const string AdPlacement = "ad_rewarded_get_skin";

    private RewardedOffer _offer = null!;
    /// <summary>
    /// Keeps the id and not the cell, because MakeCells throws the cells away while the selection
    /// has to outlive them.
    /// </summary>
    private string _lastSelectedSkinCellId = "";

    public override void Show()
    {
        // The cells must exist before Find, which searches only them. If no cell matches the
        // hero's model, the earlier selection stays.
        MakeCells();
        if (Find(skins.GetIdFromModel(characters.PlayerMain?.Object.Name ?? "")) is { } worn)
            Select(worn);
    }

    protected override void Initialize()
    {
        View.buttonUseSkin.Clicked.Subscribe(_ => claims.ForFree(() => skins.ApplySkin(_lastSelectedSkinCellId), Celebrate)).TiedTo(View);
        View.buttonUnlockSoft.Clicked.Subscribe(_ => claims.ForTrade(Buy, Celebrate)).TiedTo(View);
        _offer = new RewardedOffer(claims, View.buttonUnlockRewarded, View.buttonUnlockTicket, () =>
        {
            // Copied at the click, because the returned action may run after the player has
            // selected another skin.
            string id = _lastSelectedSkinCellId;
            if (_offer.IsForAdvert)
                claims.Report(AdPlacement, EUiOfferAction.click);
            return () =>
            {
                skins.SkinSpendAdReward(id);
                skins.SkinUnlockIfRwCondition(id);
            };
        }, Celebrate);
        // A change in the purse can make a price affordable, so the buttons are worked out again,
        // but only while the tab is visible. The cells stay as they are.
        purse.OnCurrencyChange.Where(_ => View.Object.IsActiveInScene).Subscribe(_ => ShowButtons()).TiedTo(View);
    }

    private UiSkinCellView? Find(string? id) => View.collectionSkinsCell.GetItems().FirstOrDefault(cell => cell.Id == id);

    private void MakeCells()
    {
        View.collectionSkinsCell.Clear();
        foreach (var (id, skin) in skins.GetSkinsData())
        {
            var cell = AddCell(id);
            cell.icon.Picture = skins.GetSkinIcon(id);
            cell.caption.Text = words.Get(skin.Name);
            ShowState(cell);
        }
        // Future places get their index as id, so 3 places are "0", "1" and "2". A real skin must
        // not use such an id, or Find could return the wrong cell.
        for (int i = 0; i < View.lockedItemsCount; i++)
            AddCell(i.ToString(CultureInfo.InvariantCulture)).ShowState(static cell => cell.stateMysticRoot);
    }

    private UiSkinCellView AddCell(string id)
    {
        var cell = View.collectionSkinsCell.AddItem();
        cell.Id = id;
        // Restores the highlight after a rebuild, which doesn't go through Select.
        cell.selectedRoot.IsActive = id == _lastSelectedSkinCellId;
        cell.buttonSelect.Clicked.Subscribe(_ => Select(cell)).TiedTo(cell);
        return cell;
    }

    /// <summary>
    /// Shows whether the player owns the skin or how he can get it. A skin that costs several adverts is unlocked first if he has watched that many in
    /// the whole game.
    /// </summary>
    private void ShowState(UiSkinCellView cell)
    {
        string id = cell.Id;
        bool isOwned = skins.IsAvailable(id), isForAdverts = skins.HasUnlockRW(id, out int count);
        // With a count of 5, the fifth view unlocks the skin the next time the cells are made.
        // Skins for a single advert are left out here, because they are claimed through the offer
        // button.
        if (!isOwned && isForAdverts && count > 1 && skins.GetRwCommonAccumulatedViews() >= count)
        {
            skins.SkinUnlock(id);
            Punch(cell);
            // Lets the rest of the method draw the skin as owned in the same pass.
            isOwned = true;
        }
        cell.icon.IsGrey = !isOwned;
        if (isOwned)
        {
            // An owned skin that is already selected counts as seen, so a skin just unlocked
            // through the buttons gets no badge for being new.
            if (id == _lastSelectedSkinCellId)
                MarkSeen(cell);
            else
                cell.attentionState.SetState(skins.GetSkinDataVo(id) is { HasAplly: false } ? EAttentionState.New : EAttentionState.None);
            cell.ShowState(skins.IsUsedSkin(id) ? static cell => cell.stateUsedRoot : static cell => cell.stateOwnedRoot);
        }
        else if (skins.HasPrice(id, out var price))
        {
            cell.ShowState(static cell => cell.stateAvailableRoot);
            cell.uiCurrencyViewAvailable.Draw(price.Currency!.icon, price.Amount);
        }
        else if (isForAdverts)
        {
            // The bar only appears below its goal, since a reached one was unlocked above. With 2
            // of 5 views the text is "2/5" and the slider stands at 0.4.
            cell.ShowState(count > 1 ? static cell => cell.stateAvailableRWBarRoot : static cell => cell.stateAvailableRWSingleRoot);
            int seen = skins.GetRwCommonAccumulatedViews();
            cell.textRwAccumulated.Text = $"{seen}/{count}";
            cell.sliderRwCount.Value = (float)seen / count;
        }
        else
        {
            cell.ShowState(static cell => cell.stateLockedRoot);
        }
    }

    private void Select(UiSkinCellView cell)
    {
        // The old cell is cleared before the new one is marked, so that clicking the selected cell
        // again leaves it highlighted. The lookup needs the old id, so the field may only change
        // afterwards.
        Find(_lastSelectedSkinCellId)?.selectedRoot.IsActive = false;
        cell.selectedRoot.IsActive = true;
        _lastSelectedSkinCellId = cell.Id;
        // A place without skin data can be selected too, but the hero then keeps what he is
        // wearing.
        if (skins.GetSkinData(cell.Id) is { } skin)
        {
            MarkSeen(cell);
            stage.Show(skin.Model);
        }
        ShowButtons();
    }

    /// <summary>
    /// Removes the badge and stores that the skin was seen. The flag is written only while it is
    /// still false, so repeated calls don't write it again.
    /// </summary>
    private void MarkSeen(UiSkinCellView cell)
    {
        cell.attentionState.SetState(EAttentionState.None);
        if (skins.GetSkinDataVo(cell.Id) is { HasAplly: false })
            skins.SetHasApply(cell.Id, true);
    }

    /// <summary>
    /// Offers one way at a time, in the same order as ShowState: owned, then price, then adverts,
    /// then locked. A skin with both a price and an advert count therefore gets only the price
    /// button, because adverts stays 0.
    /// </summary>
    private void ShowButtons()
    {
        string id = _lastSelectedSkinCellId;
        var skin = skins.GetSkinData(id);
        bool isOwned = skins.IsAvailable(id);
        var price = !isOwned && skins.HasPrice(id, out var amount) ? amount : null;
        int adverts = !isOwned && price is null && skins.HasUnlockRW(id, out int count) ? count : 0;
        string description = skin is null ? "skin_locked_new" : isOwned ? skin.Description : skin.LockedDescription;
        View.descriptionText.Text = description.Length > 0 ? words.Get(description) : "";
        View.buttonUseSkin.Object.IsActive = isOwned && !skins.IsUsedSkin(id);
        // From the button that has put them on, keys go on to the clothes that the hero wears.
        foreach (var cell in View.collectionSkinsCell.GetItems())
            cell.buttonSelect.IsMain = cell.Id == id && skins.IsUsedSkin(id);
        // Stays hidden for a skin that costs several adverts, although no button here unlocks it:
        // the bar in its cell shows the progress instead.
        View.buttonLocked.IsActive = !isOwned && price is null && adverts == 0;
        View.buttonUnlockSoft.Object.IsActive = price is not null;
        if (price is not null)
        {
            View.buttonUnlockSoft.IsInteractable = purse.HasCurrency(price);
            View.buttonUnlockSoftUiCurrencyViewBase.Draw(price.Currency!.icon, price.Amount);
        }
        // A skin that costs several adverts is unlocked by all those that the player watches anywhere.
        _offer.IsAvailable = adverts == 1;
        // Read before Prepare, so that an offer that was already on screen isn't reported as seen
        // again at every refresh, such as after each change in the purse.
        bool wasVisible = View.buttonUnlockRewarded.Object.IsActive;
        _offer.Prepare(AdPlacement);
        if (!wasVisible && _offer.IsForAdvert)
            claims.ReportSeen(AdPlacement);
    }

    /// <summary>
    /// Checks ownership, price and purse again at the moment of the trade, because they may have
    /// changed since the button was drawn. Returns false before anything is unlocked if one of them
    /// fails.
    /// </summary>
    private bool Buy()
    {
        string id = _lastSelectedSkinCellId;
        if (skins.IsAvailable(id) || !skins.HasPrice(id, out var price) || !purse.HasCurrency(price))
            return false;
        skins.SkinUnlockForCurrency(id);
        return true;
    }

    /// <summary>
    /// Rebuilds the cells first, so the cell to animate has to be looked up afterwards; one found
    /// earlier would no longer be in the collection.
    /// </summary>
    private void Celebrate()
    {
        MakeCells();
        ShowButtons();
        if (Find(_lastSelectedSkinCellId) is { } cell)
            Punch(cell);
        stage.Cheer();
    }

    private void Punch(UiSkinCellView cell) => tweens.DoPunchScaleAnimation(cell);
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
    /// <summary>
    /// The skin's id, or the index of a place for a future skin. Find and the highlight compare it
    /// with the selected id.
    /// </summary>
    public string Id { get; set; } = "";
    public required Button buttonSelect { get; init; }
    public required Image icon { get; init; }
    public required Label caption { get; init; }
    public required SceneObject selectedRoot { get; init; }
    public required AttentionState attentionState { get; init; }

    /// <summary>The player owns the skin, but the hero wears another one.</summary>
    public required SceneObject stateOwnedRoot { get; init; }

    /// <summary>The hero wears the skin.</summary>
    public required SceneObject stateUsedRoot { get; init; }

    /// <summary>The skin can't be unlocked here.</summary>
    public required SceneObject stateLockedRoot { get; init; }

    /// <summary>The skin has a price.</summary>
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

    /// <summary>
    /// Switches on the chosen part and switches off the others. A new state's part must be added to
    /// this array, or it won't be switched at all.
    /// </summary>
    public void ShowState(Func<UiSkinCellView, SceneObject> state)
    {
        foreach (var root in (SceneObject[])[stateOwnedRoot, stateUsedRoot, stateLockedRoot, stateAvailableRoot, stateAvailableRWBarRoot,
            stateAvailableRWSingleRoot, stateMysticRoot])
            root.IsActive = root == state(this);
        // Relies on the loop having set the mystic part. Places for future skins are given no
        // picture, so their icon is hidden.
        icon.Object.IsActive = !stateMysticRoot.IsActive;
    }
}
