using Keepshore.Engine.Objects;
using R3;

namespace Keepshore.Engine.Canvases.Widgets;

/// <summary>Shows one of several options and opens a list of them.</summary>
/// <param name="caption">Shows the chosen option.</param>
/// <param name="list">An object below this one, visible while the list is open.</param>
/// <param name="rows">The list itself or an object in it; receives a row for each option.</param>
/// <param name="makeRow">Makes the row of an option, with a <see cref="Button"/> on it.</param>
public sealed class Dropdown(Label caption, SceneObject list, SceneObject rows, Func<string, SceneObject> makeRow) : Widget
{
    private readonly Subject<int> _changed = new();
    private int _value;
    private IDisposable? _back;

    public Observable<int> Changed => _changed;

    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            field = value;
            Close();
            Choose(Value);
        }
    } = [];

    /// <summary>Index of the chosen option.</summary>
    public int Value
    {
        get => _value;
        set => Choose(value);
    }

    public bool IsOpen => list.IsActive;

    protected internal override void OnCreated() => Close();

    protected internal override void OnDeselected() => Close();

    protected internal override void OnDestroyed() => _back?.Dispose();

    protected override void OnClicked()
    {
        if (IsOpen)
        {
            Close();
            return;
        }
        for (int i = 0; i < Options.Count; i++)
        {
            int option = i;
            var row = rows.Add(makeRow(Options[i]));
            row.Require<Button>().Clicked.Subscribe(_ => CloseWith(option)).TiedTo(row);
        }
        list.IsActive = true;
        _back = Rect.Root?.System?.Presses.Back.Add(list, Close);
    }

    private void CloseWith(int option)
    {
        Close();
        Choose(option);
    }

    private void Choose(int option)
    {
        int allowed = Math.Clamp(option, 0, Math.Max(Options.Count - 1, 0));
        bool isNew = _value != allowed;
        _value = allowed;
        caption.Text = allowed < Options.Count ? Options[allowed] : "";
        if (isNew)
            _changed.OnNext(allowed);
    }

    private void Close()
    {
        list.IsActive = false;
        _back?.Dispose();
        while (rows.Children is [.., var last])
            last.Destroy();
    }
}
