using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Stage;
using Kobura.Stage.Models;

namespace Kobura.Game.Player;

/// <summary>
/// Lets people sit down and stand up. A seat is given by its transform: the middle of its surface, with the sitter's direction.
/// </summary>
public sealed class SittingColliderLogic : Manager<SittingColliderLogic>
{
    public bool activateSittingLogic(Transform hit) =>
        Avatar.Own(World)?.Object is { } player && activateSittingLogicForNPC(player, hit);

    public bool activateSittingLogicForNPC(SceneObject npcToSit, Transform chairToSit) =>
        npcToSit.GetOrAdd<Sitter>().SitDown(chairToSit.Object.GetOrAdd<Seat>());

    public void deActivateSittingLogic(SceneObject player) => player.Get<Sitter>()?.StandUp();
}
