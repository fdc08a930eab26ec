using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Remembers the avatar's chosen size across maps, until the player chooses another edition.</summary>
public sealed class OwnSize : Manager<OwnSize>
{
    public const int UsualPercent = 100;

    public int Size { get; set; } = UsualPercent;
}
