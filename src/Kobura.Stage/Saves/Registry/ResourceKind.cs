/*
 * Tells what a registry entry holds, so that lookups refuse a mismatch.
 */
namespace Kobura.Stage.Saves;

public enum ResourceKind
{
    Template,
    Texture,
    Material,
    Sound,

    Text,

    Movement,

    Screen,
}
