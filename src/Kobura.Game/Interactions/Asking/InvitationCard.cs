/*
 * Shows the open question of the player's own Invitations as a card on the map's HUD. It reads
 * Question and SecondsLeft anew in each frame, so the card goes as soon as the question does.
 */
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Interactions;

[PartOf(Home.Map)]
public sealed partial class InvitationCard : Screen
{
    public override ScreenKind Kind => ScreenKind.Hud;

    internal Rect? Covered => _card.Visible ? _card.Area : null;

    protected override void OnFrame(float seconds)
    {
        var now = Avatar.Own(World)?.Object.Get<Invitations>();
        _card.Visible = now?.Question is not null && Interface.Screen<MapHud>() is { IsWhole: true };
        if (_card.Visible && now!.Question is { } question)
        {
            _card.Margin = new Edges(0f, 0f, 16f, ActionMenuHeight + (ActionMenu.Instance.Bar.IsEngaged ? EndButtonHeight : 0f));
            _text.Text = question.IsMine ? $"You have asked {question.Name}" : question.What.Question(question.Name, question.Option);
            _icon.Shape = question.What.Icon;
            // For a question of 20 seconds the asked player's bar starts at 0.925, as Invitations
            // holds back 1.5 seconds there.
            _time.Value = now.SecondsLeft / question.What.SecondsToAnswer;
        }
    }
}
