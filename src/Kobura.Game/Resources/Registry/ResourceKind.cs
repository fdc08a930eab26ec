namespace Kobura.Game.Resources.Registry;

/// <summary>What lies behind a key of the registry.</summary>
public enum ResourceKind
{
    Template,
    Texture,
    Material,
    Sound,
}
