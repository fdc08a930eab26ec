namespace Kobura.Game.Player;

/// <summary>A state of an avatar that all players in the room see. Mark its component with [PartOf(Home.Avatar)].</summary>
public interface IShown
{
    /// <summary>Number of bytes; a constant.</summary>
    int Length { get; }

    void Note(Span<byte> into);

    /// <summary>Called in each frame with the state from another player's game, which may be invalid.</summary>
    void Show(ReadOnlySpan<byte> told);
}
