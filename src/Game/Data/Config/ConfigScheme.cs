namespace Keepshore.Game.Data.Config;

/// <summary>One setting as a row: the key names the field that takes the value.</summary>
public sealed class ConfigScheme
{
    public string Key = "";
    public string Value = "";
}
