using Kobura.Engine;

namespace Kobura.Game.Accounts;

/// <summary>Shows an advert, and may reward the player for watching it.</summary>
public interface IAdverts
{
    /// <summary>The adverts that the game shows.</summary>
    static IAdverts Usual { get; } = new OwnAdverts();

    /// <summary>
    /// Calls <paramref name="seen"/> once the player has watched to the end, but not if the player leaves early. If it is null, there is no reward.
    /// </summary>
    void Show(World world, Action? seen);
}
