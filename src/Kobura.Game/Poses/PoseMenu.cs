using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Protocol.Creations;

namespace Kobura.Game.Poses;

/// <summary>Poses that the player has made, and those of others. The avatar takes the chosen one at once.</summary>
[Screen("poses")]
public sealed class PoseMenu : KeptHereAndOnline
{
    public static MenuDoor Way { get; } = new("poses", "Poses", "pose");

    protected override string Title => "Poses";

    protected override string Icon => "pose";

    private static PoseEditor Editor => Avatar.Own(GameState.World)!.Object.GetOrAdd<PoseEditor>();

    protected override SlotPage<string> Here() => PosePages.Here(this, static pose => pose.Show(Editor), static () => Editor);

    protected override SlotPage<ListedCreation> Online() => PosePages.Online(this, static (pose, _) => pose.Show(Editor), static () => Editor);
}
