namespace Kobura.Game.Player;

/// <summary>
/// A part of each avatar that everybody in the room sees, in a few bytes that travel beside the avatar's place. Those who come
/// later see it too, and it ends with the avatar. A component marked with [PartOf(Home.Avatar)] is found by this.
/// </summary>
public interface IShown
{
    /// <summary>Always so many bytes.</summary>
    int Length { get; }

    /// <summary>Writes what the own avatar shows now.</summary>
    void Note(Span<byte> into);

    /// <summary>
    /// Shows the state that another player's game sent on that player's avatar, in every frame. The state may be invalid: unknown values are
    /// ignored.
    /// </summary>
    void Show(ReadOnlySpan<byte> told);
}
