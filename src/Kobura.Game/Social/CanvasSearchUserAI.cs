/*
 * Finds players by name, either to open their page or to hand one to a caller that used Choose.
 * Typing starts a short countdown in _left, and OnFrame searches when it runs out. Search asks the
 * server, or lists known players if the field is empty, and both end in Show. The last search is
 * kept in Acquaintances, so the menu opens with it again.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer.Lobby;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Social;

[Screen("search-player")]
public sealed partial class CanvasSearchUserAI : SideMenu
{
    private static readonly MenuDoor Entrance = new("search-player", "Find players", "search");

    private const float SearchDelaySeconds = 0.3f;

    // Seconds until the search begins; 0 or less for none.
    private float _left;
    /// <summary>
    /// Null when the menu was opened for browsing. Take and ShowKnown behave differently once it is
    /// set.
    /// </summary>
    private Action<ListedPlayer>? _chosen;

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    public static void Open(World world, SideMenu from)
    {
        Open(world, Entrance, from);
        if (world.Interface.Screen<CanvasSearchUserAI>()?._name is { } name)
        {
            name.Focus();
            name.Select(0, name.Text.Length);
        }
    }

    internal static void Choose(World world, Action<ListedPlayer> chosen)
    {
        Open(world, Entrance);
        if (world.Interface.Screen<CanvasSearchUserAI>() is { } search)
        {
            // Opening may already have listed known players for browsing. The new search after
            // setting this leaves out strangers, who are offered only when nobody is being chosen.
            search._chosen = chosen;
            search.Search();
            search._name.Focus();
            search._name.Select(0, search._name.Text.Length);
        }
    }

    protected override void OnBuilt()
    {
        _name.SetSilently(Acquaintances.Instance.LastSearch);
        _name.Changed = _ => _left = SearchDelaySeconds;
        Search();
    }

    protected override void OnFrame(float seconds)
    {
        base.OnFrame(seconds);
        // Each change starts the countdown again, so letters typed 0.2 s apart lead to one search,
        // 0.3 s after the last.
        if (_left > 0f && (_left -= World.Time.RealDelta) <= 0f)
        {
            Search();
        }
    }

    private void Take(ListedPlayer player)
    {
        if (_chosen is null)
        {
            PlayerDoor.Open(World, player, this);
            return;
        }

        Close();
        _chosen(player);
    }

    private void Search()
    {
        string name = Acquaintances.Instance.LastSearch = _name.Text.Trim();
        if (name.Length == 0)
        {
            ShowKnown();
            return;
        }

        WebApi.Ask(this, "searchUserName", [new("name", name)], reply =>
        {
            // The text may have changed while the request was under way. An answer to an older
            // name would replace the right results.
            if (name != _name.Text.Trim())
            {
                return;
            }

            var found = Records.TryFromJson<List<ListedPlayer>>(reply.Text);
            // Null means that the reply couldn't be read and offers another try, while an empty
            // list means that nobody has this name.
            Show(found ?? [], found is null ? BlankState.Failed("Nobody can be asked now.", Search)
                : found.Count == 0 ? new BlankState("search", "Nobody found", GameState.IsServerHere ? RoomsMenu.OwnServerHint : $"There is no player called \"{name}\".") : null);
        });
    }

    private void ShowKnown() => Show(
        [.. _chosen is null ? MetPlayers.Instance.Strangers : [], .. Acquaintances.Instance.Friends.OrderBy(static f => f.Name, StringComparer.CurrentCultureIgnoreCase)], null);

    private void Show(List<ListedPlayer> found, BlankState? state)
    {
        _list.Show(found, Entry);
        _state.Children.Clear();
        _state.Children.Add(state);
    }
}
