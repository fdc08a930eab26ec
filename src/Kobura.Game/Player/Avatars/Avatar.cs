/*
 * Marks a scene object as a player's avatar and finds avatars among the live ones of a world, by
 * owner or by number. It also lists a rule that picks the setting for a piece of hair by whose
 * avatar it is on.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

public sealed class Avatar : Component
{
    /// <summary>0 outside multiplayer rooms.</summary>
    public int PlayerNumber { get; set; }

    public bool IsOwn { get; set; }

    /// <summary>Empty outside multiplayer rooms.</summary>
    public string Name => Object.Get<NetView>()?.Owner?.Name ?? "";

    [Listed]
    private static readonly HairRule Hair = new(static (hair, settings) => hair.GetAbove<Avatar>() switch
    {
        { IsOwn: true } => true,
        { } => settings.appliedOtherPlayers,

        // The setting for students doesn't count in menus.
        null => settings.appliedAllNPCs || !UIOptions.Exists || UIOptions.Instance.mainCamera1 is null,
    });

    public static Avatar? Own(World world) => Find(world, static a => a.IsOwn);

    public static bool IsMine(SceneObject who) => who.Get<Avatar>()?.IsOwn == true;

    public static Avatar? Of(World world, int player) => Find(world, a => a.PlayerNumber == player);

    /// <summary>
    /// Takes the first match, or null. As numbers are 0 outside rooms, Of with 0 gives the first
    /// live avatar there.
    /// </summary>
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
