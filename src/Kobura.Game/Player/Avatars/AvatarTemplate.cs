/*
 * Sets up the object of an avatar: finds out whose it is, dresses it accordingly and adds its
 * components.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer.Rooms;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Player;

public static class AvatarTemplate
{
    public const string Name = LookRecord.Avatar;

    [Template(Name, IsShared = true)]
    public static void Build(SceneObject it)
    {
        var view = it.Get<NetView>();
        // False only for a view that isn't moved here; without a view the avatar is the player's
        // own. So the view can't be null where another player's look is read.
        bool isOwn = view is not { IsMovedHere: false };
        it.Tag = AllStaticMemberVariable.Tag.PLAYER;
        it.Layer = AllStaticMemberVariable.Layer.MESHES_PLAYER_NPC;
        // Missing data or data that isn't text gives null, for which Show uses the usual look.
        var person = isOwn ? AvatarStyle.ShowMine(it) : AvatarStyle.Show(it, view!.NetObject.Data.FirstOrDefault() as string);
        person.IsAwaited = true;
        it.Add<Avatar>(a => (a.IsOwn, a.PlayerNumber) = (isOwn, view?.NetObject.OwnerNumber ?? 0));
        it.Add<SharedLook>();

        // The games of other players move their avatars.
        it.Add<CharacterBody>(b => b.IsKinematic = !isOwn);
        Doors.Furnish(it, Home.Avatar);
    }
}
