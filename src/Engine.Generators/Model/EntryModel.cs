namespace Keepshore.Engine.Generators.Model;

/// <summary>A component at its place in a context.</summary>
internal sealed record EntryModel(ComponentModel Component, int Index)
{
    public string Stem => Component.Stem;
}
