namespace Kobura.Game.Poses;

/// <summary>Axes around which a bone turns the long way instead of the short way.</summary>
[Flags]
public enum OtherWay
{
    None = 0,
    X = 1,
    Y = 2,
    Z = 4,
}
