namespace Kobura.Game.Player;

/// <summary>
/// A visible state of an avatar that is sent to all players in the room, together with the avatar's position. Players who join
/// later see it, too. Components marked with [PartOf(Home.Avatar)] are found by this interface.
/// </summary>
public interface IShown
{
    /// <summary>The number of bytes, which never changes.</summary>
    int Length { get; }

    void Note(Span<byte> into);

    /// <summary>
    /// Shows the state that another player's game sent on that player's avatar, in every frame. The state may be invalid: unknown values are
    /// ignored.
    /// </summary>
    void Show(ReadOnlySpan<byte> told);
}
