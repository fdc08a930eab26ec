using Kobura.Engine;

namespace Kobura.Game.Accounts;

public interface IAdverts
{
    static IAdverts Usual { get; } = new OwnAdverts();

    /// <param name="seen">Called only if the player watches to the end.</param>
    void Show(World world, Action? seen);
}
