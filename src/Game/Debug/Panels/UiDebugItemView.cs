using System.Globalization;
using Keepshore.Engine.Canvases.Pictures;
using Keepshore.Engine.Canvases.Widgets;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Shows the player's amount of one of many things, and lets the tester choose another one.</summary>
public sealed class UiDebugItemView(IDebugSheet sheet) : UiDebugPanel
{
    public readonly Image icon = sheet.Icon();
    public readonly Label textId = sheet.Text();
    public readonly Label textAmount = sheet.Text();
    public readonly Button buttonChoose = sheet.Button("Choose");
    public readonly UiDebugList list = sheet.List();

    private Func<string, Picture?> _iconOf = null!;
    private Func<string, long> _amountOf = null!;

    /// <summary>Id of the chosen thing.</summary>
    public string Chosen { get; private set; } = "";

    /// <param name="first">Id that is chosen at first.</param>
    public void Begin(string first, IEnumerable<string> all, Func<string, Picture?> iconOf, Func<string, long> amountOf)
    {
        Chosen = first;
        _iconOf = iconOf;
        _amountOf = amountOf;
        On(buttonChoose, () =>
        {
            if (list.Count() == 0)
                list.Fill(all, Choose, iconOf);
            list.CollectionRoot.IsActive = !list.CollectionRoot.IsActive;
        });
        Choose(first);
    }

    /// <summary>Chooses a thing and closes the list.</summary>
    public void Choose(string id)
    {
        Chosen = id;
        list.CollectionRoot.IsActive = false;
        Refresh();
    }

    public void Refresh()
        => (icon.Picture, textId.Text, textAmount.Text) = (_iconOf(Chosen), Chosen, _amountOf(Chosen).ToString(CultureInfo.InvariantCulture));
}
