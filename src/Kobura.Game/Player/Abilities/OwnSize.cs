using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>Keeps the size that the player has chosen from map to map, until the edition ends.</summary>
public sealed class OwnSize : Manager<OwnSize>
{
    public const int Usual = 100;

    /// <summary>In hundredths of the usual size.</summary>
    public int Size { get; set; } = Usual;
}
