/*
 * Shows one item's details and turns button presses into inventory changes. Open stores the item's
 * guid, which the redraws and the buttons for the item read later, and ShowInfo then fills the
 * view before the window comes to the front. ShowInfo ends with ShowPrice, which also runs alone
 * when a currency changes, while a disassembly redraws everything. Equipping and unequipping close
 * the window, whereas an upgrade keeps it open and draws the new level.
 */
using System.Globalization;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Solids;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Economy.Adverts;
using Keepshore.Game.Economy.Currencies;
using Keepshore.Game.Ui;
using Keepshore.Game.Ui.Collections;
using Keepshore.Game.Ui.Effects;

namespace Keepshore.Game.Inventory.Windows;

/// <summary>The window with the details of one item and the buttons for it.</summary>
public interface IUiCharacterItemInfoViewPresenter
{
    void Open(string guid);
}

/// <inheritdoc cref="IUiCharacterItemInfoViewPresenter"/>
public sealed class UiCharacterItemInfoViewPresenter(
    GameConfig config, IInventoryItemsProvider inventory, IUpgradeSequenceController lessons, ICurrencyController purse,
    IUiCharacterItemDisassembleViewPresenter disassemble, Claims claims, TweenSystem tweens)
    : UiPresenter<UiCharacterItemInfoView>, IUiCharacterItemInfoViewPresenter
{
    /// <summary>
    /// Joined to a stat's name to make a translation key, so Damage gives upgrade_caption_Damage.
    /// </summary>
    private const string StatKeyLocPrefix = "upgrade_caption_";

    /// <summary>
    /// Kept as a guid and not as an item, so that each redraw looks the item up again and sees its
    /// present level.
    /// </summary>
    private string _lastItemGuid = "";

    public override void Initialize()
    {
        base.Initialize();
        View.StartHidden(Close);
        View.buttonEquip.Clicked.Subscribe(_ => CloseAfter(inventory.Equip)).TiedTo(Disposables);
        View.buttonUnEquip.Clicked.Subscribe(_ => CloseAfter(inventory.UnEquip)).TiedTo(Disposables);
        View.buttonUpgrade.Clicked.Subscribe(_ => Upgrade(maxLevels: 1)).TiedTo(Disposables);
        // The maximum puts no practical limit on the loop in Upgrade, which then ends when
        // CanUpgrade refuses.
        View.buttonUpgradeMaxLvl.Clicked.Subscribe(_ => Upgrade(maxLevels: int.MaxValue)).TiedTo(Disposables);
        View.buttonDisassemble.Clicked.Subscribe(_ => disassemble.Open(_lastItemGuid)).TiedTo(Disposables);
        // A hidden window can skip this, because Open calls ShowInfo before it shows the window.
        inventory.OnDisassemble.Where(_ => View.IsShow()).Subscribe(_ => ShowInfo()).TiedTo(Disposables);
        purse.OnCurrencyChange.Where(_ => View.IsShow()).Subscribe(_ => ShowPrice()).TiedTo(Disposables);
    }

    public void Open(string guid)
    {
        // Has to come before ShowInfo, which takes no argument and reads this field.
        _lastItemGuid = guid;
        ShowInfo();
        View.OpenInFront(this);
    }

    private void Close() => View.HideAnimation(this);

    private void CloseAfter(Action<string> change)
    {
        change(_lastItemGuid);
        Close();
    }

    /// <summary>Buys as many levels as the player can pay for, up to a maximum. Events are fired once for all of them.</summary>
    private void Upgrade(int maxLevels) => claims.ForTrade(() =>
    {
        int levels = 0;
        // CanUpgrade is asked again before each level, since the purchase before it has changed
        // the item. If three levels can be bought, a maximum of 1 stops after one and int.MaxValue
        // after three.
        for (; levels < maxLevels && inventory.CanUpgrade(_lastItemGuid, out _, out _); levels++)
            inventory.Upgrade(_lastItemGuid, fireEvents: false);
        if (levels > 0)
            inventory.UpgradeFireEvents(_lastItemGuid);
        // False reports that no level was bought; no upgrade events were fired in that case
        // either.
        return levels > 0;
    }, () =>
    {
        // Comes before the animation, so that the label already shows the new level when it is
        // punched.
        ShowInfo();
        tweens.DoPunchScaleAnimation(View.textLevelCaption);
        View.fxUpgrade.Activate();
    });

    private void ShowInfo()
    {
        // If the item or its table row is missing, the view keeps what it showed before.
        if (inventory.GetItemByGuid(_lastItemGuid) is not { } item || inventory.GetItemData(item.Id) is not { } row)
            return;
        View.caption.Text = Translate(row.Name);
        View.uiInventoryCellSlot.ShowItem(row.ItemID, "");
        View.textLevelCaption.Text = $"{Translate("general_level")} {item.Level}/{row.UpgradeMaxLv}";
        // The keys are in lower case, so Rare gives rarity_rare. The invariant form keeps the key
        // the same whatever the player's culture is.
        View.textRarity.Text = Translate("rarity_" + row.Rarity.ToLowerInvariant());
        View.imageRarity.Tint = config.GetRarityData(row.Rarity)?.Color ?? Colour.White;
        View.textDescription.Text = Translate(row.Name + "_description");
        ShowMainStat(item, row);
        // Must follow ShowMainStat, which sets the stat that is left out here.
        ShowBonuses(item, row);
        ShowPrice();
        // The main button is Equip for an item that is not worn, and Upgrade on the next line for
        // one that is.
        View.buttonEquip.Object.IsActive = View.buttonEquip.IsMain = !item.IsEquip;
        View.buttonUpgrade.IsMain = item.IsEquip;
        View.buttonUnEquip.Object.IsActive = inventory.CanUnEquip(item.Guid!);
        // The same limit as in the disassembly window, which only disassembles items above level
        // 1.
        View.buttonDisassemble.Object.IsActive = item.Level > 1;
    }

    /// <summary>Shows damage or health if the item has one of them, otherwise its last stat.</summary>
    private void ShowMainStat(InventoryItemDto item, ItemsScheme row)
    {
        var stats = inventory.GetStatsDataById(item.Id!).Keys.ToList();
        View.textValue.Object.IsActive = stats.Count > 0;
        if (stats.Count == 0)
            return;
        // With the stats A, Health and B this picks Health; with only A and B it picks B. If both
        // Damage and Health are present, the one listed first wins.
        string main = stats.Find(static stat => stat is nameof(EUpgradeSequenceType.Damage) or nameof(EUpgradeSequenceType.Health)) ?? stats[^1];
        // Throws for a name that the enum lacks, so each stat key has to match one of its members.
        View.textValue.Stat = Enum.Parse<EUpgradeSequenceType>(main);
        View.textValue.text.Text = DescribeStat(main, item, row);
        // A tool has the name of the work that it is for.
        var all = config.GetUpgradeSequences();
        // The lesson found by item type goes first; the one for the main stat is used only if
        // there is none.
        var lesson = lessons.GetUpgradeSequenceByRequiredItem(row.ItemType, all) ?? lessons.GetUpgradeSequence(all, View.textValue.Stat);
        View.iconStat.Picture = lesson?.Icon;
        View.textStat.Text = lesson is null ? "" : Translate(lesson.GetCaptionTemplateLocalize);
    }

    /// <summary>Returns what an item adds to a stat, and what it would add at its next level.</summary>
    private string DescribeStat(string stat, InventoryItemDto item, ItemsScheme row)
    {
        string now = At(item.Level);
        // At level 3 of 5 the text leads from the value at 3 to the value at 4; at level 5 it is
        // the current value alone.
        return item.Level < row.UpgradeMaxLv ? now.Becoming(At(item.Level + 1)) : now;

        // Calculates with a temporary item that has only an id and a level, so the next level can
        // be previewed without touching the player's item.
        string At(int level) => Enum.Parse<EUpgradeSequenceType>(stat)
            .Format(inventory.GetInventoryItemsStatWithModificator(stat, new InventoryItemDto { Id = item.Id, Level = level }));
    }

    /// <summary>Shows the stats beside the main one, then the bonuses.</summary>
    private void ShowBonuses(InventoryItemDto item, ItemsScheme row)
    {
        View.collectionSpecialBonusItem.Clear();
        var all = config.GetUpgradeSequences();
        foreach (string stat in inventory.GetStatsDataById(item.Id!).Keys.Where(stat => stat != $"{View.textValue.Stat}"))
        {
            // A stat without a lesson gets its caption key from the prefix and its own name.
            string name = lessons.GetUpgradeSequence(all, Enum.Parse<EUpgradeSequenceType>(stat))?.GetCaptionTemplateLocalize ?? StatKeyLocPrefix + stat;
            AddLine($"{Translate(name)} {DescribeStat(stat, item, row)}", config.GetRarityData(row.Rarity)?.Color ?? Colour.White, isLocked: false);
        }
        // False comes first, so the bonuses that the item has stand above the locked ones.
        foreach (bool isLocked in (bool[])[false, true])
        {
            foreach (var bonus in inventory.GetStatsBonusDataById(row.ItemID, isLocked))
                AddLine(Describe(bonus), bonus.Color, isLocked);
        }
    }

    /// <summary>
    /// Being locked changes the text colour and the status mark, but the frame keeps the rarity's
    /// colour.
    /// </summary>
    private void AddLine(string caption, Colour rarity, bool isLocked)
    {
        var line = View.collectionSpecialBonusItem.AddItem();
        line.caption.Text = caption;
        line.caption.Tint = isLocked ? line.colorNotAvailable : line.colorDefault;
        line.statusUnlockedRoot.IsActive = !isLocked;
        line.statusLockedRoot.IsActive = isLocked;
        line.imageStatusFrame.Tint = rarity;
    }

    /// <summary>
    /// A value of 5 for a stat with Percent in its name gives the caption followed by 5%. The
    /// invariant culture writes fractions with a point.
    /// </summary>
    private string Describe(StatsBonusItem bonus)
    {
        string label = Translate(StatKeyLocPrefix + bonus.Stat);
        if (bonus.Value > 0)
            label += string.Create(CultureInfo.InvariantCulture, $" {bonus.Value}");
        return bonus.Stat.Contains("Percent") ? label + "%" : label;
    }

    private void ShowPrice()
    {
        if (inventory.GetItemByGuid(_lastItemGuid) is not { } item)
            return;
        // Two separate answers: an item below its highest level that the player can't pay for
        // still shows its price, with both upgrade buttons disabled.
        bool canUpgrade = inventory.CanUpgrade(item.Guid!, out bool isBelowMaxLevel, out _);
        View.upgradeRoot.IsActive = isBelowMaxLevel;
        View.maxLevelRoot.IsActive = !isBelowMaxLevel;
        View.buttonUpgrade.IsInteractable = View.buttonUpgradeMaxLvl.IsInteractable = canUpgrade;
        if (isBelowMaxLevel)
        {
            // One call returns both the cost and the level it reaches, so the two shown values
            // belong together.
            View.collectionPriceMaxLvl.Show(inventory.GetPriceUpgradeMax(item.Guid!, out int level));
            View.textUpgradeMaxLvl.Text = Translate("gear_up_to_level", level);
        }
        View.collectionCurrencyViewUpgrade.Clear();
        // Takes the current level, not the next one, and leaves out currencies that cost nothing.
        foreach (var price in inventory.GetPriceUpgrade(item.Id!, item.Level).Where(static price => price.Amount > 0))
        {
            var view = View.collectionCurrencyViewUpgrade.AddItem();
            long owned = purse.GetAmount(price.Id);
            view.icon.Picture = price.Currency!.icon;
            view.textAmount.WritePrice(price.Amount, owned, View.colorHeld);
            // Judged for each currency by itself: 50 owned for a price of 50 is enough, 49 is not.
            view.textAmount.Tint = owned < price.Amount ? View.colorNotEnough : View.colorEnough;
        }
    }
}

public sealed class UiCharacterItemInfoView : UiWindowView
{
    public required Label caption { get; init; }
    public required UiInventoryCellSlot uiInventoryCellSlot { get; init; }
    public required Label textLevelCaption { get; init; }
    public required Label textRarity { get; init; }
    public required Image imageRarity { get; init; }
    public required Label textDescription { get; init; }

    /// <summary>The item's main stat.</summary>
    public required UiStatNumber textValue { get; init; }

    /// <summary>
    /// Has no picture if no lesson matches the item or its main stat.
    /// </summary>
    public required Image iconStat { get; init; }
    public required Label textStat { get; init; }

    /// <summary>Plays when the item was upgraded.</summary>
    public required UiHelper fxUpgrade { get; init; }

    public required Button buttonEquip { get; init; }
    public required Button buttonUnEquip { get; init; }
    public required Button buttonUpgrade { get; init; }

    /// <summary>Buys as many levels as the player can pay for.</summary>
    public required Button buttonUpgradeMaxLvl { get; init; }

    /// <summary>The level that <see cref="buttonUpgradeMaxLvl"/> reaches.</summary>
    public required Label textUpgradeMaxLvl { get; init; }

    /// <summary>What <see cref="buttonUpgradeMaxLvl"/> costs.</summary>
    public required UiCollection<UiCurrencyView> collectionPriceMaxLvl { get; init; }

    public required Button buttonDisassemble { get; init; }
    public required UiCollection<UiSpecialBonusItemView> collectionSpecialBonusItem { get; init; }
    /// <summary>
    /// Has one entry for each currency that the next level costs.
    /// </summary>
    public required UiCollection<UiCurrencyView> collectionCurrencyViewUpgrade { get; init; }

    /// <summary>The price of the next level, with the buttons that buy it.</summary>
    public required SceneObject upgradeRoot { get; init; }

    /// <summary>Shown in place of the price and the buttons at the highest level.</summary>
    public required SceneObject maxLevelRoot { get; init; }

    public required Colour colorEnough { get; init; }
    public required Colour colorNotEnough { get; init; }
    /// <summary>
    /// Passed to WritePrice with the owned amount, while the other two colours tint the whole
    /// label.
    /// </summary>
    public required Colour colorHeld { get; init; }
}

/// <summary>A bonus that an item has, or that it would have at a higher rarity, or one of its stats beside the main one.</summary>
public sealed class UiSpecialBonusItemView : UiView
{
    public required Label caption { get; init; }
    public required Colour colorDefault { get; init; }
    public required Colour colorNotAvailable { get; init; }
    /// <summary>
    /// Active exactly when statusLockedRoot is not.
    /// </summary>
    public required SceneObject statusUnlockedRoot { get; init; }
    public required SceneObject statusLockedRoot { get; init; }

    /// <summary>Tinted in the colour of the rarity that adds the bonus.</summary>
    public required Image imageStatusFrame { get; init; }
}
