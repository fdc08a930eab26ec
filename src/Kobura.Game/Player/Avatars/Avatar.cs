using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

/// <summary>Marks a body as a player's and tells whose it is.</summary>
public sealed class Avatar : Component
{
    /// <summary>Number of its player in the room; 0 for a player alone.</summary>
    public int Player { get; set; }

    /// <summary>Whether it is the one of the player at this machine.</summary>
    public bool IsOwn { get; set; }

    /// <summary>User name of its player in the room; empty for a player alone.</summary>
    public string Name => Object.Get<NetView>()?.Owner?.Name ?? "";

    [Listed]
    private static readonly HairRule Hair = new(static (hair, settings) => hair.GetAbove<Avatar>() switch
    {
        { IsOwn: true } => true,
        { } => settings.appliedOtherPlayers,

        // Outside maps there are only the player's own people.
        null => settings.appliedAllNPCs || !UIOptions.Exists,
    });

    /// <summary>The avatar of the player at this machine; null where none walks.</summary>
    public static Avatar? Own(World world) => Find(world, static a => a.IsOwn);

    /// <summary>Whether that is the avatar of the player at this machine.</summary>
    public static bool IsMine(SceneObject who) => who.Get<Avatar>()?.IsOwn == true;

    /// <summary>The avatar of somebody in the room.</summary>
    public static Avatar? Of(World world, int player) => Find(world, a => a.Player == player);

    private static Avatar? Find(World world, Func<Avatar, bool> which)
    {
        foreach (var it in world.Live<Avatar>())
        {
            if (which((Avatar)it))
            {
                return (Avatar)it;
            }
        }

        return null;
    }
}
