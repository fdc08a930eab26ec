namespace Kobura.Game.Poses;

/// <summary>Axes about which a bone turns the other way than the short one.</summary>
[Flags]
public enum OtherWay
{
    None = 0,
    X = 1,
    Y = 2,
    Z = 4,
}
