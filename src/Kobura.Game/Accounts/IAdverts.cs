using Kobura.Engine;

namespace Kobura.Game.Accounts;

public interface IAdverts
{
    static IAdverts Usual { get; } = new OwnAdverts();

    /// <summary>Shows an advert. <paramref name="seen"/> is called only if the player watches to the end.</summary>
    void Show(World world, Action? seen);
}
