using Kobura.Stage;

namespace Kobura.Game.Player;

public sealed class OwnSize : Manager<OwnSize>
{
    public const int UsualPercent = 100;

    public int Size { get; set; } = UsualPercent;
}
