/*
 * Checks the designers' tables for gear, skins, lessons, characters, ballistas, buffs, islands and
 * the map. Check calls CheckGear, CheckLessons and CheckBattles after the buildings and goods, so
 * their limits on levels can rest on buildings already looked at. These methods chain rules on
 * Rows, with columns given by name. A rule made with Says calls a lambda or helper that returns
 * null for a good row, or else the sentence to report. The collector faults is shared by the
 * class, and faults.Has holds back checks that build on a table already found wrong.
 */
using Keepshore.Content.Buildings;
using Keepshore.Content.Effects;
using Keepshore.Content.Levels.Islands;
using Keepshore.Content.Models.Buildings;
using Keepshore.Content.People;
using Keepshore.Content.Windows.Character;
using Keepshore.Game.Battle.Ballista;
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Battle.Map;
using Keepshore.Game.Characters;
using Keepshore.Game.Characters.Gear;
using Keepshore.Game.Characters.Hero;
using Keepshore.Game.Characters.Soldiers;
using Keepshore.Game.Characters.Weapons;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Config.Sheets;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Services.Scenes;
using Newtonsoft.Json;

namespace Keepshore.Content.Tables;

/// <remarks>The hero with his gear and lessons, soldiers, and enemy islands.</remarks>
internal sealed partial class TableRules
{
    /// <summary>The bonuses of gear that need no skill.</summary>
    private static readonly string[] PlainBonuses = ["AttackItemMultPercent", "HealthItemMultPercent", "AttackMultPercent", "HealthMultPercent",
        "MoveSpeedMultPercent", "AttackSpeedMultPercent", "IncDamageDecreasePercent"];

    /// <summary>The beginnings of the columns of each lesson.</summary>
    private static readonly string[] Lessons = ["Damage", "Health", "ObjectsDamage", "ObjectsDamageAxe", "ObjectsDamagePickaxe", "ObjectsDamageFishingRod",
        "ObjectsDamageScissors"];

    /// <summary>
    /// The item rules come in two passes, because the second follows links between rows that make
    /// sense only once the first has found no fault.
    /// </summary>
    private void CheckGear()
    {
        // An item's further currencies stand on the lines below its own, so a rule that sees one
        // row can't count them. They are gathered here by ItemID, and the UpgradeCurrency rule of
        // the second pass looks up the count.
        var currencies = GameConfig.GetParseGroups([.. config.RowsRead<ItemsScheme>()], static row => row.ItemID, static row => row.UpgradeCurrency);
        // A bonus is either one of PlainBonuses or an inventory skill of the config, and it needs
        // a text: HealthMultPercent is looked up as upgrade_caption_HealthMultPercent. A line with
        // an empty BonusStat gets null, since it may be there just for a further currency or stat.
        var items = Rows<ItemsScheme>()
            .Unique("ItemID").Below("ItemID", "UpgradeCurrency", isUnique: true).Known(_currencies, "UpgradeCurrency")
            .NoneOf(_neverHeld, Unpayable, "UpgradeCurrency")
            .Below("ItemID", "Stats", isUnique: true).Known(Names<EUpgradeSequenceType>(), "Stats").Pairs("Stats", "StatsValue").Pairs("Stats", "UpgradeValue")
            .Below("ItemID", "BonusStat", isUnique: true).Known([.. PlainBonuses, .. config.GetItemInventorySkillData().Keys], "BonusStat")
            .Pairs("BonusStat", "BonusStatValue").Percentages("BonusStatValue")
            .Says("BonusStat", row => row.BonusStat.Length > 0 ? MissingWords($"upgrade_caption_{row.BonusStat}") : null)
            .Known([.. Heroes.ToolIds], "ItemType").Known(_words, "Name").Known([.. assets.NamesIn(GameConfig.Items)], "Icon")
            .Known([.. config.WeaponsData.Keys], "WeaponVariant")
            .Known([.. config.RarityData.Select(static data => data.Rarity)], "Rarity").Known([.. config.SlotItemData.Select(static data => data.Type)], "Slot")
            .Same("Slot", of: "ItemType")
            .Known(["Item", "Slot", "Rarity"], "MergeTarget").Known(_items, "MergeResult")
            .AtMost(MergeWindow.Places, "the places of the window are", "MergeCount");
        // An unknown name or a broken block of lines would otherwise draw more messages here that
        // merely follow from the first.
        if (!faults.Has("ItemsData.csv"))
        {
            // With narrows the rules to rows that have an ItemID, since the lines below an item
            // may leave these cells empty. Two upgrade currencies pass and a third is reported,
            // because there are just Currency1_Value and Currency2_Value to pay from.
            items.With("ItemID").Filled("ItemType", "Name", "Icon", "Rarity", "Slot", "WeaponVariant", "Stats", "UpgradeMaxLv", "UpgradeCurrency")
                .Pairs("MergeTarget", "MergeCount").Pairs("MergeTarget", "MergeResult")
                .Says("Name", row => MissingWords(row.Name + "_description"))
                .Says("UpgradeCurrency", row => currencies.GetValueOrDefault(row.ItemID)?.Count > 2
                    ? "ItemsUpgradeData.csv has amounts for only two currencies; remove the others from the lines below" : null);
            items.With("MergeResult").Says("MergeResult", row => WrongResult(row, items.All.FirstOrDefault(result => result.ItemID == row.MergeResult)));
        }
        // The first amount has to rise from level to level, while the second may stay the same.
        Rows<ItemsUpgradeScheme>().Filled("Level", "Currency1_Value").Counts("Level").Grows("Currency1_Value").Grows("Currency2_Value", canStay: true);
        // A skin needs a LockedDescription unless something else shows how to get it: adverts in
        // UnlockRW, a price, or being the first row of the table. With a price, UnlockRW may be 0
        // or 2 and more, but not 1. Models are compared with Heroes.Skins in both directions, so a
        // new skin in the code needs a row here.
        Rows<SkinsScheme>()
            .Filled("SkinID", "Name", "Description", "Icon", "Model").Unique("SkinID")
            .Known([.. Heroes.Skins], "Model").Unique("Model").Covers(Heroes.Skins, "Model")
            .Known(_icons, "Icon").Known(_words, "Name", "Description", "LockedDescription")
            .Known(_currencies, "UnlockCurrency").NoneOf(_neverHeld, Unpayable, "UnlockCurrency").Pairs("UnlockCurrency", "UnlockCurrencyValue")
            .Says("LockedDescription", row => row.LockedDescription.Length > 0 || row.UnlockRW > 0 || row.UnlockCurrency.Length > 0
                || row == config.RowsRead<SkinsScheme>().First() ? null : "write the key of a text that says how the player gets it")
            .Says("UnlockRW", static row => row is { UnlockCurrency.Length: > 0, UnlockRW: 1 }
                ? "a single advert can't unlock a skin that has a price; write a higher number, or none" : null);
    }

    /// <summary>
    /// Judges a merge by the rarity index, where a higher index is rarer: from index 2 to 3 passes,
    /// from 2 to 2 is reported. The type is compared just for MergeTarget "Item", where equal items
    /// are merged. A null result, as for a row whose MergeResult isn't found, gives no message.
    /// </summary>
    private string? WrongResult(ItemsScheme item, ItemsScheme? result) => result is null ? null
        : config.GetRarityIndex(result.Rarity) <= config.GetRarityIndex(item.Rarity) ? $"{result.ItemID} isn't rarer than {item.ItemID}"
        : item.MergeTarget == "Item" && result.ItemType != item.ItemType ? $"equal items of type {item.ItemType} can't become a {result.ItemType}" : null;

    private void CheckLessons()
    {
        // TooHigh stays silent while BuildingsData.csv has a fault, since the last level of
        // ReqBuilding can't be relied on then.
        var lessons = Rows<UpgradeSequenceScheme>()
            .Known(Names<EUpgradeSequenceType>(), "UpgradeSequenceUnlock").Unique("UpgradeSequenceUnlock").Pairs("UpgradeSequenceUnlock", "ReqBuilding")
            .Known(_buildings, "ReqBuilding").Pairs("ReqBuilding", "ReqBuildingLv").Says("ReqBuildingLv", row => TooHigh(row.ReqBuilding, row.ReqBuildingLv));
        // The column names are put together from the prefix: Damage gives DamageUSCurrency,
        // DamageUSPrice and DamageRequiredPlayerLevel. A prefix added to Lessons therefore needs
        // columns with these endings in UpgradeSequenceScheme.
        foreach (string lesson in Lessons)
        {
            // Value and price must rise with the steps of a lesson, while the required level may
            // repeat. Levels returns 0 after a fault in the building table; int.MaxValue then
            // lifts the limit, where a limit of 0 would blame good rows.
            lessons.Unbroken(lesson + "USCurrency").Known(_currencies, lesson + "USCurrency", lesson + "USCurrency2")
                .NoneOf(_neverHeld, Unpayable, lesson + "USCurrency", lesson + "USCurrency2")
                .Pairs(lesson + "USCurrency", lesson + "USPrice").Pairs(lesson + "USCurrency2", lesson + "USPrice2")
                .Pairs(lesson + "USCurrency", lesson + "USValue")
                .With(lesson + "USCurrency").Grows(lesson + "USValue").Grows(lesson + "USPrice").Grows(lesson + "RequiredPlayerLevel", canStay: true)
                .AtMost(Levels(PlayerLevel) is > 0 and var last ? last : int.MaxValue, "the player's last level is", lesson + "RequiredPlayerLevel");
        }
        // Captions belong to the sequences that the config returns, not to single rows, so the
        // fault is added directly, with the type of the lesson in place of a line.
        foreach (var lesson in config.GetUpgradeSequences())
        {
            if (MissingWords(lesson.GetCaptionTemplateLocalize) is { } missing)
                faults.Add("UpgradeSequenceData.csv", lesson.Type.ToString(), missing);
        }
    }

    /// <summary>
    /// The islands are checked before the map, because CheckSpots takes their order as the right
    /// one.
    /// </summary>
    private void CheckBattles()
    {
        // The character assets are the measure for the table, in both directions: an id without an
        // asset is unknown, and an asset without a row is missing.
        string[] people = [.. assets.LoadAll<CharacterData>(CharacterData.Folder).Select(static person => person.ToString())];
        // SquadPower is judged twice: NoPower holds it against the other numbers of the row,
        // NoGain against the squad one level below. The limit on AttackDistance concerns the row
        // of the first skin alone. A caption is asked for where the character has a Price.
        Rows<CharacterScheme>()
            .Filled("CharacterID", "AttackSpeed", "AttackDistance", "MaxHealth", "MoveSpeed").Known([.. people], "CharacterID").Unique("CharacterID")
            .Covers(people, "CharacterID").Steady("AttackSpeed", "MoveSpeed")
            .Pairs("SquadPower", "AttackDamage").Says("SquadPower", NoPower).Says("SquadPower", NoGain)
            .Known(_currencies, "RewOnDeathCur").Pairs("RewOnDeathCur", "RewOnDeathValue")
            .Says("AttackDistance", static row => row.CharacterID == Heroes.Skins[0] && row.AttackDistance > Strikes.SweepRange
                ? Advice.Of($"his blow reaches only {Strikes.SweepRange} m") : null)
            .Says("CharacterID", row => config.GetCharacterDataById(row.CharacterID) is { Price: not null } soldier
                ? MissingWords(soldier.GetCaptionTemplateLocalize) : null);
        // Bolts and skins must carry names that the code has in BallistaPost.Bolts and
        // Army.Ballistas. A higher config.ballistaMaxLevel calls for more rows.
        Rows<BallistaScheme>()
            .Filled("BallistaXPAdd", "BallistaAttackValue", "BallistaShotsNum", "BulletsCount", "SplashRange", "BallistaAttackType", "BallistaSkin")
            .Known([.. BallistaPost.Bolts.Select(static bolt => bolt.Id)], "BallistaAttackType")
            .Known([.. Army.Ballistas.Select(static solid => solid.Name)], "BallistaSkin")
            .Grows("BallistaReqXP").Grows("BallistaAttackValue")
            .Covers(config.ballistaMaxLevel, nameof(config.ballistaMaxLevel), "BallistaSkin");
        // The # stands for the number in a column name, so ParamName# means ParamName1 and
        // ParamName2. The permitted parameter names are taken from the fields of
        // IncreaseObjectDamageVariable; renaming a field changes what the table has to say.
        Rows<BuffScheme>()
            .Says("BuffType", static row => row.BuffType == EBuffType.None ? "write the name of a buff" : null)
            .Unique("BuffType")
            .Known([nameof(IncreaseObjectDamageVariable.duration), nameof(IncreaseObjectDamageVariable.damagePercent)], "ParamName#")
            .Filled("ParamName1", "ParamName2").Different("ParamName#").Pairs("ParamName#", "ParamVar#")
            .Says("ParamVar1", static row => NoNumber(row.ParamVar1)).Says("ParamVar2", static row => NoNumber(row.ParamVar2));
        Rows<BuffVo>()
            .Says("type", static buff => buff.type == EBuffType.None ? "write the name of a buff" : null)
            .Says("variables", static buff => IsUseful(buff) ? null : "write numbers above 0 for duration and damagePercent");
        // With 5 raiders in the plan, a ForceRemoveUnits of 5 is reported and 4 passes. For an
        // unknown scene the plan is null, which makes the comparison false, so that Known alone
        // names the wrong scene. The rewards are compared in neighbouring pairs, from 0 stars up
        // to 3.
        Rows<IslandsScheme>()
            .Filled("IslandId", "IslandScene", "CastleIcon").Counts("IslandId").Steady("EnemyHPMultiplier", "EnemyAttackMultiplier")
            .Says("EnemyHPMultiplier", static row => NoFactor(row.EnemyHPMultiplier))
            .Says("EnemyAttackMultiplier", static row => NoFactor(row.EnemyAttackMultiplier))
            .Known([.. IslandPlans.All.Select(static plan => plan.Scene)], "IslandScene").Known(_onMap, "CastleIcon").Known(_loot, "RewardLootCollection")
            .Known(_currencies, "RewardCurrency#").Different("RewardCurrency#").Pairs("RewardCurrency#", "RC#_Stars_3")
            .Says("ForceRemoveUnits", static row => IslandPlans.All.FirstOrDefault(plan => plan.Scene == row.IslandScene)?.RaiderCount <= row.ForceRemoveUnits
                ? "this leaves out all raiders" : null)
            .Ordered("RC#_Stars_0", "RC#_Stars_1").Ordered("RC#_Stars_1", "RC#_Stars_2").Ordered("RC#_Stars_2", "RC#_Stars_3");
        Rows<MapScheme>().Filled("LandId", "Background", "Spot1").Counts("LandId").Known(_onMap, "Connector", "Spot#")
            .Known([.. assets.LoadAll<Template<UiMapBackground>>(UiMap2DViewPresenter.Folder).Select(static land => land.Name)], "Background")
            .Says("Background", WrongSize);
        // After a fault in IslandsData.csv, CheckSpots might tell the designer to change a map
        // that is right.
        if (!faults.Has("IslandsData.csv"))
            CheckSpots();
    }

    /// <summary>A land that has places for more or fewer islands than its line would show other islands than those to which the boat sails.</summary>
    private string? WrongSize(MapScheme row)
    {
        // A background that isn't found gives 0 places, which below means that there is nothing to
        // compare.
        int places = assets.Load<Template<UiMapBackground>>($"{UiMap2DViewPresenter.Folder}/{row.Background}")?.Prototype.uiMapCastleView.Count ?? 0;
        int spots = SpotsOf(row).Count(static spot => spot.Length > 0);
        // With 4 places, for example, 5 spots are a fault, while 3 spots bring just an advice with
        // the same words.
        string reason = $"{row.Background} has places for {places} islands, but this line has {spots}";
        // With more places, that begins only after the last island. There may be no smaller land for a designer who leaves one out.
        return places == 0 || places == spots ? null : places < spots ? reason : Advice.Of(reason);
    }

    /// <summary>
    /// Empty cells stay in, so that index 0 is Spot1 and a fault can name its column. A further
    /// spot column in MapScheme must be added here, or WrongSize won't count it and CheckSpots
    /// won't compare it.
    /// </summary>
    private static string[] SpotsOf(MapScheme land) => [land.Spot1, land.Spot2, land.Spot3, land.Spot4, land.Spot5];

    /// <summary>The map shows each island once, in the order of travel. Only the first wrong place is named, since it moves all that follow.</summary>
    private void CheckSpots()
    {
        // Several rows may share a scene. Distinct leaves one entry for it, at the place where it
        // first comes.
        var islands = new Queue<string>(config.RowsRead<IslandsScheme>().Select(static row => row.IslandScene).Distinct());
        // The queue runs on through the lands: the second land begins with the island after the
        // last one of the first.
        foreach (var land in config.RowsRead<MapScheme>())
        {
            foreach (var (i, spot) in SpotsOf(land).Index())
            {
                // The order of these tests matters. An empty cell is passed over before
                // TryDequeue, so it uses up no island. A filled cell takes the next one, and
                // island_7 then needs spot_7. When the queue is empty, island is null, and the
                // test ends before Replace is called on it.
                if (spot.Length == 0 || !islands.TryDequeue(out string? island) || spot == island.Replace("island_", "spot_"))
                    continue;
                faults.Add(config.PlaceOf(land), $"Spot{i + 1}", $"write {island.Replace("island_", "spot_")}, since {island} comes here in IslandsData.csv");
                return;
            }
        }
        // This is reached if no spot was wrong. An island still in the queue means that the map
        // ended too early, and the next one due is named.
        if (islands.TryPeek(out string? missing))
            faults.Add("MapData.csv", nameof(MapScheme.Spot1), $"the map has no place for {missing}");
    }

    /// <summary>Advises that each level of a squad is stronger than the one before, by the numbers that the player reads when he pays for it.</summary>
    private string? NoGain(CharacterScheme row)
    {
        // A row doesn't know which squad comes before it; Barracks.Squads has them in the order of
        // levels. The advice goes to the row of the later squad.
        foreach (var (building, squads) in Barracks.Squads)
        {
            // The first squad has none before it, so the comparison starts with the second.
            for (int i = 1; i < squads.Length; i++)
            {
                // Equal strength is no gain either. If 4 soldiers of 30 make 120 and the next
                // level has 3 of 40, that is 120 again and is reported; a fourth soldier would
                // make 160 and pass.
                if (squads[i].Character == row.CharacterID && PowerOf(squads[i]) <= PowerOf(squads[i - 1]))
                    return Advice.Of($"the squad of {building} has a strength of {PowerOf(squads[i - 1])}, and at the next level {PowerOf(squads[i])}");
            }
        }
        return null;

        // A character that the config doesn't have counts as 0, so the check goes on.
        float PowerOf(ProductionAdvanceCharacterData squad) => squad.MaxUnits * (config.GetCharacterDataById(squad.Character)?.SquadPower ?? 0);
    }

    /// <summary>
    /// An empty cell and a written 0 look the same here, so both bring this advice instead of a
    /// fault.
    /// </summary>
    private static string? NoFactor(float multiplier) => multiplier == 0 ? Advice.Of("the cell is empty or 0, which counts as 1") : null;

    /// <summary>Compares the strength that players read with the numbers from which it follows.</summary>
    private static string? NoPower(CharacterScheme row)
    {
        // Damage divided by AttackSpeed, times health, under the root: 20 / 2 * 250 is 2500, which
        // gives a strength of 50.
        float power = MathF.Sqrt(row.AttackDamage / row.AttackSpeed * row.MaxHealth);
        // The margin leaves room for rounding: beside a computed 50, a written 51 passes and 52 is
        // reported. A speed of 0 or less gives no strength to compare, so the row passes here.
        return row.AttackSpeed <= 0 || MathF.Abs(power - row.SquadPower) < 1.5f ? null
            : Advice.Of($"{row.SquadPower} doesn't fit AttackDamage, AttackSpeed and MaxHealth; write {power:0}");
    }

    private static bool IsUseful(BuffVo buff)
    {
        // The variables are JSON text written by hand. Text that can't be read counts as useless,
        // so it becomes a message for its row and doesn't end the whole check. A null result fails
        // the pattern too.
        try
        {
            return buff.GetVariables<IncreaseObjectDamageVariable>() is { duration: > 0, damagePercent: > 0 };
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>
    /// An empty text passes, since the Pairs rule on ParamName# and ParamVar# deals with missing
    /// cells. Otherwise the text must be readable and above 0: "2" passes, "0" and "abc" are
    /// reported.
    /// </summary>
    private static string? NoNumber(string text)
        => text.Length == 0 || Utilities.ParseFloat(text, out bool isWrong) > 0 && !isWrong ? null : $"'{text}' is no number above 0";
}
