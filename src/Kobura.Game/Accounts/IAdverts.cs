using Kobura.Engine;

namespace Kobura.Game.Accounts;

/// <summary>Shows something for a while, and may reward the player for watching it.</summary>
public interface IAdverts
{
    /// <summary>What the game uses.</summary>
    static IAdverts Usual { get; } = new OwnAdverts();

    /// <summary>
    /// Calls <paramref name="seen"/> once the player has watched to the end, and never if they left before. Without it there
    /// is no reward, and what is shown keeps the player from nothing.
    /// </summary>
    void Show(World world, Action? seen);
}
