namespace Kobura.Game.Combat;

/// <summary>Special paint for the blaster. Messages to other players contain the numbers, so the order must not change.</summary>
public enum PaintKind
{
    Power,
    Fire,
    Shock,
    Cold,
}
