/*
 * Builds the loyalty menu's widgets: the card, the collected count beside a button, an explanation
 * and rows that open related screens. Content gathers these in _content, which starts hidden, and
 * returns it together with _state under one parent.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Economy;

public sealed partial class LoyaltyMenu
{
    private readonly Label _collected = new() { Name = "collected", Grow = 1f };
    private readonly Button _more = new("What are they for?", null, Roles.Quiet, "info") { Name = "about" };
    private readonly Label _about = new(About, Roles.Caption) { TextSize = 14f, Visible = false };
    private readonly Column _content = new() { Gap = 10f, Visible = false };
    private readonly Widget _state = new() { MinHeight = 60f };
    /// <summary>
    /// Null until Content runs, since the card needs this menu and a field initializer can't pass
    /// it.
    /// </summary>
    private LoyaltyCard _card = null!;

    private static string About => AllStaticMemberVariable.NOT_KX
        ? "They buy skills, clothes and outfits. You get five every four hours, and more from both wheels."
        : "They buy skills, clothes and outfits. You get five every four hours, and more from both wheels. "
            + "The more you have ever collected, the taller or smaller you can be at school.";

    protected override Widget Content()
    {
        _card = new LoyaltyCard(this);
        _content.Children.Add(_card);
        _content.Children.Add(new Row { Gap = 10f, Children = { _collected, _more } });
        _content.Children.Add(_about);
        // The array sets the order of the rows, whatever the order of MoreMenuEntries.
        foreach (string screen in (string[])["prize-wheel", "wheel", "skills", "extras", "outfit-shop"])
        {
            // CanOpen is asked only while the rows are built. A screen with no entry, or one that
            // can't be opened now, gets no row.
            if (MenuDoor.MoreMenuEntries.FirstOrDefault(d => d.Screen == screen && d.CanOpen(World)) is { } door)
            {
                _content.Children.Add(new ListRow(door.Icon, door.Title, door.Caption, () => Open(World, door, this), new Icon("forward", 18f)) { MinHeight = 60f });
            }
        }

        return new Widget { Children = { _content, _state } };
    }
}
