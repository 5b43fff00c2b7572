using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Debug.Saves;

/// <summary>Lists the copies of saves, which can be filtered by their names. Those that were loaded last come first.</summary>
public sealed class UiDebugSavesImportView(IDebugSheet sheet) : UiDebugPanel
{
    /// <summary>Pause in typing before the list is updated, in seconds.</summary>
    private const float TypingPause = .5f;

    public readonly Field textFilterInput = sheet.Field("Search");
    public readonly Button clearTextFilterBtn = sheet.Button("Clear");
    public readonly Dropdown versionDropdown = sheet.Line().Dropdown();
    public readonly Dropdown levelDropdown = sheet.Dropdown();
    public readonly Dropdown missionDropdown = sheet.Dropdown();
    public readonly Button clearFilterBtn = sheet.Button("All");
    public readonly UiDebugList collectionDebugSaveItems = sheet.List(columns: 1);

    private readonly Subject<string> _onSelect = new();
    private SavesHistory _history = null!;
    private TweenSystem _tweens = null!;
    private Tween _waiting;

    /// <summary>Sends the name of a copy when it is pressed.</summary>
    public Observable<string> OnSelect => _onSelect;

    /// <summary>All copies, including those that the filters hide.</summary>
    public IReadOnlyList<SaveInfo> SaveInfos { get; private set; } = [];

    public void Construct(SavesHistory history, TweenSystem tweens)
    {
        (_history, _tweens) = (history, tweens);
        textFilterInput.Changed.Subscribe(_ => FilterAfter(TypingPause)).TiedTo(this);
        On(clearTextFilterBtn, () => textFilterInput.Text = "");
        foreach (var dropdown in (Dropdown[])[versionDropdown, levelDropdown, missionDropdown])
            dropdown.Changed.Subscribe(_ => FilterAfter(0)).TiedTo(this);
        On(clearFilterBtn, ResetDropdowns);
    }

    /// <summary>Replaces the list.</summary>
    public void Push(IEnumerable<string> names)
    {
        SaveInfos = [.. names.Select(SaveInfo.Read)];
        ResetDropdowns();
        Filter();
    }

    private static bool Fits<T>(Dropdown dropdown, T value) => dropdown.Value == 0 || dropdown.Options[dropdown.Value] == $"{value}";

    /// <summary>Sets the values that a filter offers. The chosen value stays if it still exists.</summary>
    /// <param name="all">Caption of the first option, which lets every copy through.</param>
    /// <param name="none">Value of copies without this information; it isn't offered.</param>
    private static void SetOptions<T>(Dropdown dropdown, string all, IEnumerable<T> values, T none) where T : notnull
    {
        string chosen = dropdown.Options.ElementAtOrDefault(dropdown.Value) ?? all;
        List<string> options = [all, .. values.Distinct().Where(value => !value.Equals(none)).Select(static value => $"{value}")];
        dropdown.Options = options;
        dropdown.Value = Math.Max(0, options.IndexOf(chosen));
    }

    private void ResetDropdowns() => versionDropdown.Value = levelDropdown.Value = missionDropdown.Value = 0;

    private void FilterAfter(float seconds)
    {
        _waiting.Kill();
        _waiting = _tweens.RealDelay(seconds, Filter).TiedTo(this);
    }

    private void Filter()
    {
        var found = SaveInfos.Where(save => Fits(versionDropdown, save.Version) && Fits(levelDropdown, save.Level) && Fits(missionDropdown, save.Mission)
            && save.Text.Contains(textFilterInput.Text, StringComparison.OrdinalIgnoreCase)).ToList();
        SetOptions(versionDropdown, "Version", SaveInfos.Select(static save => save.Version).OrderDescending(), SaveInfo.NoVersion);
        SetOptions(levelDropdown, "Level", found.Select(static save => save.Level).Order(), 0);
        SetOptions(missionDropdown, "Mission", found.Select(static save => save.Mission).Order(), 0);
        var inOrder = found.OrderByDescending(save => _history.TimeOf(save.Text)).ThenByDescending(static save => save.Version)
            .ThenBy(static save => save.Level).ThenBy(static save => save.Mission);
        collectionDebugSaveItems.Fill(inOrder.Select(static save => save.Text), name =>
        {
            // A copy is chosen once, since it may take a while to arrive.
            collectionDebugSaveItems.GetItems().First(item => item.caption.Text == name).button.IsInteractable = false;
            _onSelect.OnNext(name);
        });
    }
}
