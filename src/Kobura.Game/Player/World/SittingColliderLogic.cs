using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Player;

/// <summary>
/// Seats people and lets them stand up. A seat is given by its transform: the middle of the seat's surface, looking where
/// the sitter looks.
/// </summary>
public sealed class SittingColliderLogic : Manager<SittingColliderLogic>
{
    /// <summary>Seats the player; false if somebody sits there.</summary>
    public bool activateSittingLogic(Transform hit) =>
        Avatar.Own(World)?.Object is { } player && activateSittingLogicForNPC(player, hit);

    public bool activateSittingLogicForNPC(SceneObject npcToSit, Transform chairToSit) =>
        npcToSit.GetOrAdd<Sitter>().SitDown(chairToSit.Object.GetOrAdd<Seat>());

    /// <summary>Does nothing with a standing one.</summary>
    public void deActivateSittingLogic(SceneObject player) => player.Get<Sitter>()?.StandUp();
}
