/*
 * Lets a player help up another one who has fallen. The prompt sends the deed, and Happen does
 * different things in different games: the helper's notes the time, which hides the prompt, and
 * the fallen player's own game gets its player up.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Combat;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Island;

[Deed("help up", PauseSeconds = 1f, ReachMetres = 3f)]
public sealed record HelpUp(int Player) : RoomDeed
{
    // Without a pause, the prompt of a person who stays down would hide other prompts nearby.
    private const double HelpPauseSeconds = 8;

    [Listed]
    private static readonly Prompt Help = new(
        AllStaticMemberVariable.Tag.PLAYER, static (_, who) => IsDizzy(who) ? "Help up" : "",
        static (_, who) => who.World.Do(new HelpUp(who.Get<Avatar>()!.PlayerNumber)))
    {
        RangeMetres = 3f,
        MiddleHeightMetres = 0.3f,
        CostBonus = 4f,
        SecondLine = static who => who.Get<Avatar>()?.Name ?? "",
    };

    public override Vector3? Where(World world) => Avatar.Of(world, Player)?.Transform.Position;

    public override void Happen(Doer by)
    {
        if (by.IsMe)
        {
            Avatar.Of(by.World, Player)?.Object.Get<Dizziness>()?.HelpedAt = by.World.Time.Now;
        }
        else if (Avatar.Of(by.World, Player) is { IsOwn: true } own && own.Object.Get<Life>() is { IsOut: true })
        {
            // Reached in the fallen player's own game while life is out, so help that comes too
            // late does nothing.
            own.Object.Get<Dizziness>()!.GetUp();
            by.World.Interface.Notice($"\"{by.Avatar?.Name}\" has helped you up");
        }
    }

    /// <summary>
    /// True for other players alone. After help at second 100 the prompt stays away until 108, even
    /// if the person still lies there.
    /// </summary>
    private static bool IsDizzy(SceneObject who) => who.Get<Avatar>() is { IsOwn: false } && who.Get<ThirdPersonCharacter>() is { m_Die: true }
        && who.World.Time.Now > who.Get<Dizziness>()!.HelpedAt + HelpPauseSeconds;
}
