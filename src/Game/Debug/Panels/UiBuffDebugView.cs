/*
 * Lists the buffs by name in sorted order without None, and parses a chosen name back to its enum
 * value for the buff service.
 */
using Keepshore.Game.Battle.Buffs;
using Keepshore.Game.Data.Records;

namespace Keepshore.Game.Debug.Panels;

/// <summary>Gives the player any buff.</summary>
public sealed class UiBuffDebugView(IDebugSheet sheet) : UiDebugPanel
{
    public readonly UiDebugList content = sheet.List(columns: 2);

    public void Construct(IBuffService buffs)
        => content.Fill(Enum.GetNames<EBuffType>().Where(static name => name != nameof(EBuffType.None)).Order(),
            name => buffs.AddEffect(Enum.Parse<EBuffType>(name)));
}
