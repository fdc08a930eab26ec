using Kobura.Engine;

namespace Kobura.Game.Foundation;

/// <summary>Shows something for a while and rewards the player for it.</summary>
public interface IAdverts
{
    /// <summary>What the game uses.</summary>
    static IAdverts Usual { get; } = new OwnAdverts();

    /// <summary>Calls <paramref name="seen"/> once the player has watched to the end, and never if they left before.</summary>
    void Show(World world, Action seen);
}
