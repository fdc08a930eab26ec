/*
 * Shows a tip as a simple notice if no callback waits for it, and otherwise in a panel that is
 * handed the callback.
 */
using Kobura.Engine;
using Kobura.Game.Start;

namespace Kobura.Game.Accounts;

/// <summary>Shows tips about the game itself.</summary>
public sealed class OwnAdverts : IAdverts
{
    public void Show(World world, Action? seen)
    {
        if (seen is null)
        {
            world.Interface.Notice(Tips.Next());
        }
        else
        {
            world.Interface.Open<AdvertPanel>(panel => panel.Seen = seen);
        }
    }
}
