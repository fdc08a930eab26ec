/*
 * Lists walks kept on this device and online, and lets the player keep or use them. Both pages
 * take what is to be kept from PoseOfChosenParts, which filters the editor's pose by _parts, and
 * both use a walk through Walk, which sends it as a ShowWalk.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Multiplayer;
using Kobura.Game.Player;
using Kobura.Game.UserContent;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

[Screen("walks")]
public sealed partial class WalkMenu : KeptHereAndOnline
{
    private const string Hint = "Name of this walk", WalkLikeIt = "Walk like this";

    /// <summary>
    /// Holds the very entries of WalkPart.All: record equality compares their bone lists by
    /// reference, so a rebuilt part wouldn't match.
    /// </summary>
    private readonly HashSet<WalkPart> _parts = [.. WalkPart.All];

    public static MenuDoor Entrance { get; } = new("walks", "Ways to walk", "run");

    protected override string Title => "Ways to walk";

    protected override string Icon => "run";

    private static PoseEditor Editor => Avatar.Own(GameState.World)!.Object.GetOrAdd<PoseEditor>();

    protected override SlotPage<string> Here() =>
        new LocalSlots<KeptPose>(this, new SaveSlots<KeptPose>("custom-walkmappings"), "run", Hint, WalkLikeIt)
        {
            Present = PoseOfChosenParts,
            IsWhole = static pose => pose.IsWhole,
            Apply = Walk,
            EmptyText = "Shape a pose with the pose editor, choose above what stays of it, and keep it here.",
            PictureFolder = "walks-pictures",
        };

    protected override SlotPage<ListedCreation> Online() =>
        new CreationsPage(this, "walk", "run", Hint, WalkLikeIt)
        {
            Present = () => PoseOfChosenParts() is { } pose ? Encoding.UTF8.GetBytes(Records.ToJson(pose)) : null,
            ReadyPicture = listed => PoseLibrary.Picture(World, "walk", listed),
            Apply = (listed, data) =>
            {
                var pose = PoseLibrary.Pose(listed, data);
                if (pose is not null)
                {
                    // Ready-made ones are cut down to the arms, while players' own keep all their
                    // parts.
                    Walk(listed.Text == ListedCreation.ReadyMade ? pose.Only(static part => part.IsArm) : pose);
                }

                return pose is not null;
            },
            EmptyText = "Ways to walk that you keep online can be shown to others.",
            IsShared = true,
        };

    /// <returns>Null without a pose or without a chosen part.</returns>
    private KeptPose? PoseOfChosenParts()
    {
        // Without a frozen pose there is nothing to keep. Bones outside every WalkPart are
        // dropped, as are those of parts not chosen.
        var turns = Editor.IsStill ? KeptPose.Of(Editor).turns.Where(t => WalkPart.Of(t.bone) is { } part && _parts.Contains(part)).ToList() : [];
        return turns.Count == 0 ? null : new KeptPose { turns = turns };
    }

    private void Walk(KeptPose? pose)
    {
        // The editor lets go only if the deed was accepted; otherwise the player's shaped pose
        // stays.
        if (World.Do(ShowWalk.Of(pose)))
        {
            Editor.Release();
        }
    }
}
