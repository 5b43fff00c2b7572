/*
 * Binds each control to one setting of the running game or one part of the save. Construct does
 * all the wiring: Switch sets a toggle's first state and then attaches its handler, Forget changes
 * the save and stores it at once, and SetSpeed and SetLevels handle the slider and the level list.
 * The toggles for frame rate, adverts, log and quality start from the real state, while those for
 * people, motion, piles and signs start as on. Only the toggles for motion remember what they had
 * switched off.
 */
using System.Globalization;
using Keepshore.Engine.Animation;
using Keepshore.Engine.Behaviour;
using Keepshore.Engine.Canvases.Widgets;
using Keepshore.Engine.Display;
using Keepshore.Game.Buildings;
using Keepshore.Game.Characters;
using Keepshore.Game.Data;
using Keepshore.Game.Data.Config;
using Keepshore.Game.Data.Records;
using Keepshore.Game.Progression.Days;
using Keepshore.Game.Services;
using Keepshore.Game.Services.Logging;
using Keepshore.Game.Services.Scenes;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Changes the speed, switches off parts of the running game, opens any level, and resets single parts of the save.</summary>
public sealed class UiDebugSettingsView(IDebugSheet sheet) : UiDebugPanel
{
    /// <summary>
    /// Upper end of the speed slider, so the game runs at most five times as fast from here.
    /// </summary>
    private const float MaxSpeed = 5;

    public readonly Label textTimeScaleValue = sheet.Text();
    public readonly Slider sliderTimeScale = sheet.Slider(MaxSpeed);
    public readonly Toggle toggleFps = sheet.Line().Toggle("Frame rate");
    public readonly Toggle toggleBanner = sheet.Toggle("Adverts");
    public readonly Toggle toggleLogsEnable = sheet.Toggle("Full log");
    public readonly Toggle toggleShadows = sheet.Line().Toggle("Shadows");
    public readonly Toggle toggleFakeShadows = sheet.Toggle("Soft shadows");
    public readonly Toggle toggleOutline = sheet.Toggle("Outlines");
    public readonly Toggle toggleAiEnable = sheet.Line().Toggle("People");
    public readonly Toggle toggleAnimatorsEnable = sheet.Toggle("Motion");
    public readonly Toggle toggleStackResourcesEnable = sheet.Toggle("Piles");
    public readonly Toggle toggleWorldCanvases = sheet.Toggle("Signs");
    public readonly Dropdown dropdownSelectLevel = sheet.Line().Dropdown();
    public readonly Button buttonLoadLevel = sheet.Button("Go there");
    public readonly Button buttonSkipDailyRewardDay = sheet.Line().Button("Skip a day");
    public readonly Button buttonResetTimerDailyRewardDay = sheet.Button("Next gift now");
    public readonly Button buttonResetDailyMissions = sheet.Button("New daily goals");
    public readonly Button buttonResetDailyRewards = sheet.Line().Button("Forget calendar");
    public readonly Button buttonResetShopChestsTimers = sheet.Button("Forget shop waits");
    public readonly Button buttonResetRwViewsCount = sheet.Button("Forget adverts");
    public readonly Button buttonResetItems = sheet.Line().Button("Forget items");
    public readonly Button buttonResetSkins = sheet.Button("Forget skins");
    public readonly Button logExceptionBtn = sheet.Button("Log an error");
    public readonly Button buttonAnrTest = sheet.Button("Freeze for 5 s");

    private ISceneController _scenes = null!;

    public void Construct(
        ISceneController scenes, IGameDataController data, IDailyRewardController calendar, IDailyMissionsController dailyGoals,
        ICharactersController characters, IBuildingsProvider buildings, UiFrameRateView frameRate, UiBannerDebug banner, UiDebugAdIndicationView indication,
        IRemoteLogger logger, AnrWatcher watcher, Quality quality, Scene scene, Clock clock, Log log)
    {
        _scenes = scenes;
        SetSpeed(clock);
        SetLevels();
        Switch(toggleFps, frameRate.Object.IsActive, isOn => frameRate.Object.IsActive = isOn);
        // The banner and its indication are switched together, but the first state is read from
        // the banner alone.
        Switch(toggleBanner, banner.Object.IsActive, isOn => banner.Object.IsActive = indication.Object.IsActive = isOn);
        // Switches two separate filters, the local log and the remote logger, so that both pass
        // the same kind of detail.
        Switch(toggleLogsEnable, log.IsVerbose, isOn =>
        {
            log.IsVerbose = isOn;
            logger.OverrideLogLevelMask(isOn ? ELogLevel.Everything : ELogLevel.Faults);
        });
        Switch(toggleShadows, quality.HasShadows, isOn => quality.HasShadows = isOn);
        Switch(toggleFakeShadows, quality.HasBlobShadows, isOn => quality.HasBlobShadows = isOn);
        Switch(toggleOutline, quality.HasOutlines, isOn => quality.HasOutlines = isOn);
        Switch(toggleAiEnable, true, isOn =>
        {
            // PauseAi lets a character act if its value is true. Soldiers at home have no running graph, and must not get one.
            var state = isOn ? GraphState.Paused : GraphState.Running;
            // Only characters in the opposite state are touched, so those already in the wanted
            // one get no second call. A character without a graph yields null, which equals
            // neither state, and is skipped.
            foreach (var character in scene.FindAll<CharacterView>()
                .Where(character => character is { IsMainPlayer: false, IsDeath: false } && character.GraphOwner?.State == state))
                characters.PauseAi(character, isOn);
        });
        // Shared by successive clicks of the toggle below: switching off fills it, switching on
        // reads it.
        List<Animator> moving = [];
        Switch(toggleAnimatorsEnable, true, isOn =>
        {
            // Remembers just the animators that were running, so one that the game itself had
            // disabled stays disabled when motion returns. Animators that appear while motion is
            // off aren't in the list and keep moving.
            if (!isOn)
                moving = scene.FindAll<Animator>().FindAll(static animator => animator.IsEnabled);
            foreach (var animator in moving)
                animator.IsEnabled = isOn;
        });
        Switch(toggleStackResourcesEnable, true, isOn =>
        {
            // Switching on shows a pile only where the building has at least level 1, so that a
            // place where nothing is built yet stays empty.
            foreach (var building in buildings.GetCollectionZones())
                building.BuildingCollectionZone.Data.StockZone.Object.IsActive = isOn && building.Building.Level > 0;
        });
        Switch(toggleWorldCanvases, true, isOn =>
        {
            // Nothing is remembered here: switching on makes each world canvas that is found
            // visible, even one that was invisible before.
            foreach (var canvas in scene.FindAll<Canvas>().Where(static canvas => canvas.IsInWorld))
                canvas.IsVisible = isOn;
        });
        On(buttonSkipDailyRewardDay, calendar.SkipDailyRewardDay);
        On(buttonResetTimerDailyRewardDay, calendar.ResetTimer);
        On(buttonResetDailyMissions, dailyGoals.Reset);
        Forget(buttonResetDailyRewards, static save => save.DailyReward = new DailyRewardDto());
        Forget(buttonResetShopChestsTimers, static save => save.ShopChest.Clear());
        Forget(buttonResetRwViewsCount, static save => save.RwCommonAccumulatedViews = 0);
        Forget(buttonResetSkins, static save => save.Skins.Clear());
        // This must stay ahead of the restart bound to the same button below, so that the level
        // starts with the items already cleared and saved.
        Forget(buttonResetItems, static save => save.InventoryItems.Clear());
        // The hero can't work without tools, and a level gives the first ones when it starts.
        On(buttonResetItems, scenes.Restart);
        On(buttonAnrTest, () =>
        {
            // Nothing in this panel enables the button again, so the test can be started once.
            buttonAnrTest.IsInteractable = false;
            log.Info($"{nameof(UiDebugSettingsView)} call AnrTest");
            watcher.EmitANR();
        });
        On(logExceptionBtn, () => log.Error($"[{nameof(UiDebugSettingsView)}] Test"));

        // The first state is set before the handler is attached, so the handler is meant for the
        // tester's changes and not for this setup.
        void Switch(Toggle toggle, bool isOn, Action<bool> turn)
        {
            toggle.IsOn = isOn;
            On(toggle, turn);
        }

        // The save is fetched at each click rather than captured once, so a save that was replaced
        // in the meantime is not changed by mistake.
        void Forget(Button button, Action<GameDataVo> forget) => On(button, () =>
        {
            forget(data.CurrentGameData);
            data.Save();
        });
    }

    private void SetSpeed(Clock clock)
    {
        // Show reads the scale back from the clock instead of using the slider's number, so the
        // label and the slider display what is in force. It also runs when the panel is shown,
        // because other code may have changed the scale by then.
        sliderTimeScale.Changed.Subscribe(speed =>
        {
            clock.Scale = speed;
            Show();
        }).TiedTo(this);
        OnShow.Subscribe(_ => Show()).TiedTo(this);

        void Show()
        {
            sliderTimeScale.Value = clock.Scale;
            textTimeScaleValue.Text = $"Speed {clock.Scale.ToString("0.0", CultureInfo.InvariantCulture)}";
        }
    }

    private void SetLevels()
    {
        // The same list fills the dropdown and is captured by the button, so the dropdown's index
        // finds the matching scene name. It is read once, when the panel is constructed.
        var levels = _scenes.GetAllGameScenesInBuild().ToList();
        dropdownSelectLevel.Options = levels;
        dropdownSelectLevel.Value = levels.IndexOf(_scenes.GetLastLevelName);
        On(buttonLoadLevel, () => _scenes.Visit(levels[dropdownSelectLevel.Value]));
    }
}
