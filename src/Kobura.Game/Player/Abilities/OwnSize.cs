using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Remembers the avatar's chosen size across maps, until the edition ends.</summary>
public sealed class OwnSize : Manager<OwnSize>
{
    /// <summary>The usual size, in hundredths.</summary>
    public const int Usual = 100;

    /// <summary>The chosen size in hundredths of the usual size.</summary>
    public int Size { get; set; } = Usual;
}
