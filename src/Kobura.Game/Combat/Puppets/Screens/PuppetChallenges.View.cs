/*
 * Builds the dialog of puppet challenges: a paged list above two buttons. Ask supplies the pages,
 * and Card turns each challenge into a panel. Both buttons go through Tell, which closes the
 * dialog and then passes the command to the PuppetPlay on the player's own avatar.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage.Interface;

namespace Kobura.Game.Combat;

public sealed partial class PuppetChallenges
{
    /// <summary>
    /// Set by Build and null until then, in spite of its type.
    /// </summary>
    private PagedList<PuppetChallenge> _list = null!;

    protected override Widget Build()
    {
        _list = new(this, int.MaxValue, Ask, Card, static () => new BlankState(
            "trophy", "Nothing here yet", "Shoot at the puppets, and see what happens."), "The challenges can't be reached.")
        {
            Grow = 1f,
        };
        (_list.List.Name, _list.List.RowHeight) = ("puppet-list", 104f);
        return new Frame(Title, Close)
        {
            Width = 640f,
            Height = 560f,
            Body =
            {
                Children =
                {
                    new Column
                    {
                        Grow = 1f,
                        Gap = 12f,
                        Children =
                        {
                            new Label("Just for fun: nobody counts them, and nothing is ticked off.", Roles.Caption),
                            _list,
                            new Row
                            {
                                Gap = 12f,
                                Children =
                                {
                                    new Button(PuppetPlay.CallTitle, () => Tell(static p => p.Call()), Roles.Primary, "person") { Name = "call", Grow = 1f },
                                    new Button(PuppetPlay.HomeTitle, () => Tell(static p => p.SendHome()), icon: "home")
                                    {
                                        // Read when Build runs: the button shows only if a puppet
                                        // is live at that moment, and doesn't follow later
                                        // changes.
                                        Name = "send-home", Visible = World.Live<Puppet>().Count > 0,
                                    },
                                },
                            },
                        },
                    },
                },
            },
        };
    }

    /// <summary>
    /// Without an own avatar, or without a PuppetPlay on it, the command is dropped, but the dialog
    /// closes all the same.
    /// </summary>
    private void Tell(Action<PuppetPlay> what)
    {
        Close();
        if (Avatar.Own(World)?.Object.Get<PuppetPlay>() is { } play)
        {
            what(play);
        }
    }

    /// <summary>
    /// The name and captions don't wrap and the description stops at two lines, which bounds the
    /// card's height to suit the RowHeight of 104 set in Build.
    /// </summary>
    private static Panel Card(PuppetChallenge it) => new()
    {
        Role = Roles.Item,
        Padding = new Edges(14f, 8f),
        Children =
        {
            new Column
            {
                Children =
                {
                    new Label(it.challenge_name) { Bold = true, Wrap = false },
                    new Label(it.challenge_description) { MostLines = 2 },
                    new Row
                    {
                        Gap = 14f,
                        Children =
                        {
                            new Label($"Difficulty {it.difficulty}", Roles.Caption) { Wrap = false },
                            new Label(it.weapon, Roles.Caption) { Wrap = false }, new Label(it.npc_key, Roles.Caption) { Wrap = false },
                        },
                    },
                },
            },
        },
    };
}
