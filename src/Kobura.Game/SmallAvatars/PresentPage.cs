/*
 * Lets the player give one thing from the bag to a friend. Open shows the page, names the thing
 * and loads the friends; List turns them into rows, and pressing a row runs Ask. Ask sends two
 * requests with the same fields: first the check for free slots, then, once the player has
 * confirmed, the transfer.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Social;
using Kobura.Protocol.Bag;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.SmallAvatars;

[Screen("present")]
public sealed class PresentPage : SideMenu
{
    private static readonly MenuDoor Entrance = new("present", "A present", "gift");

    private readonly Label _thing = new("", Roles.Heading) { Name = "present-thing" };
    private readonly Column _friends = new() { Gap = 6f };

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    public static void Open(World world, BagItem thing, SideMenu from)
    {
        Open(world, Entrance, from);
        // Without such a screen there is nothing to fill, so no friends are loaded either.
        if (world.Interface.Screen<PresentPage>() is { } page)
        {
            page._thing.Text = thing.Kind.Name;
            Acquaintances.Instance.Load(_ =>
            {
                // The friends can arrive after the player has left, when the page's widgets are
                // gone.
                if (!page.IsDestroyed)
                {
                    page.List(thing);
                }
            });
        }
    }

    protected override Widget Content() =>
        new Column { Gap = 12f, Children = { _thing, new Label("Who shall have it?", Roles.Caption), new ScrollView { Grow = 1f, Children = { _friends } } } };

    private void List(BagItem thing)
    {
        // Set replaces the earlier rows, so listing again doesn't double them.
        _friends.Children.Set([.. Acquaintances.Instance.Friends.Select(friend => new PlayerListing(friend, new Label(""), () => Ask(thing, friend), new Icon("gift", 22f)))]);
        if (_friends.Children.Count == 0)
        {
            _friends.Children.Add(new BlankState("friend", "No friends yet", "Players whom you add, and who add you, are friends."));
        }
    }

    private void Ask(BagItem thing, ListedPlayer friend)
    {
        // Ids are written in the invariant culture, so the text sent doesn't depend on the
        // player's language.
        ExtraParam[] fields =
        [
            new("usernameToGiveItem", friend.Name), new("friend", friend.Id.ToString(CultureInfo.InvariantCulture)),
            new("item", thing.Id.ToString(CultureInfo.InvariantCulture)),
        ];
        AudioManagerArchive.Instance.playAudioClickVW();
        this.Send("checkIfSlotsAreFreeFor", _friends, _ =>
            Interface.Ask("Give it away?", $"\"{thing.Kind.Name}\" goes to \"{friend.Name}\" and doesn't come back by itself.", "Give it", Give, "Keep it"), fields);

        // Runs when the player confirms. OnBack leaves the page, because the thing it was opened
        // for has been given away.
        void Give() => this.Send("transferItem", _friends, reply =>
        {
            AudioManagerArchive.Instance.playAudioSucess();
            Interface.Notice(reply.Message, Roles.Success);
            OnBack();
        }, fields);
    }
}
