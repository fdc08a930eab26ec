namespace Kobura.Game.Combat;

/// <summary>Special paint for the blaster. The order is that of saved and sent numbers.</summary>
public enum PaintKind
{
    Power,
    Fire,
    Shock,
    Cold,
}
