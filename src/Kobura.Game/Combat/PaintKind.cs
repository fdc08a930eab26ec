namespace Kobura.Game.Combat;

/// <summary>Special paint for the blaster. Saved games and messages use the numbers, so the order must not change.</summary>
public enum PaintKind
{
    Power,
    Fire,
    Shock,
    Cold,
}
