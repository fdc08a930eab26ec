/*
 * Builds the local and the online page of poses for the menus that offer them. The caller decides
 * what taking a pose does, and whether the page can save one: PoseMenu passes an editor to save
 * from, ModelMenu passes none.
 */
using System.Text;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.UserContent;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

internal static class PosePages
{
    private const string Hint = "Name of this pose", TakeIt = "Take this pose";

    /// <param name="present">Gives the editor whose pose the player can save on this machine; null for a page without saving.</param>
    public static LocalSlots<KeptPose> Here(SideMenu owner, Action<KeptPose> take, Func<PoseEditor>? present = null) =>
        new(owner, new SaveSlots<KeptPose>("poses-safes"), "pose", Hint, TakeIt)
        {
            Present = present is null ? null : () => KeptPose.Of(present()),
            IsWhole = static pose => pose.IsWhole,
            Apply = take,
            EmptyText = "Shape a pose with the pose editor and keep it here under a name.",
            PictureFolder = "poses-pictures",
        };

    /// <summary>
    /// Poses are sent as JSON in UTF-8, which PoseLibrary.Pose reads back, so both must change
    /// together. The function present is only wrapped here, and the editor is looked up when the
    /// pose is read.
    /// </summary>
    public static CreationsPage Online(SideMenu owner, Action<KeptPose, long> take, Func<PoseEditor>? present = null) =>
        new(owner, "pose", "pose", Hint, TakeIt)
        {
            Present = present is null ? null : () => Encoding.UTF8.GetBytes(Records.ToJson(KeptPose.Of(present()))),
            Apply = (listed, data) =>
            {
                var pose = PoseLibrary.Pose(listed, data);
                // Unreadable data never reaches the taker, and the page gets false. Otherwise the
                // taker also gets the listing's id.
                if (pose is not null)
                {
                    take(pose, listed.Id);
                }

                return pose is not null;
            },
            Categories = PoseLibrary.Categories,
            ReadyPicture = listed => PoseLibrary.Picture(owner.World, "pose", listed),
            EmptyText = "Poses that you keep online can be shown to others.",
            IsShared = true,
        };
}
