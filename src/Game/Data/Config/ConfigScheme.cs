namespace Keepshore.Game.Data.Config;

/// <summary>One setting as a row: the key names the field that takes the value.</summary>
public sealed class ConfigScheme
{
    public string Key = "";
    public string Value = "";
}

/// <summary>The key under which rows set a field, where it is not the field's own name.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class SettingKeyAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>The least number with which the game can be played.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LeastAttribute(int value) : Attribute
{
    public int Value => value;
}
