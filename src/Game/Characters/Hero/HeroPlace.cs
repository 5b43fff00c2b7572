namespace Keepshore.Game.Characters.Hero;

/// <summary>Stays where the hero is, so that he appears there again when he changes his clothes.</summary>
public sealed class HeroPlace : Component
{
    private ICharactersController _characters = null!;

    public void Construct(ICharactersController characters) => _characters = characters;

    protected override void OnUpdate()
    {
        if (_characters.PlayerMain is { } hero)
            Transform.Position = hero.Transform.Position;
    }
}
