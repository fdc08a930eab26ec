/*
 * Hangs a panel with need bars and the worst need's name over the heads of people near the current
 * camera. Each late frame first removes tags that are no longer wanted, then makes a tag for
 * anybody seen for the first time and moves it to the head. People who go out of sight keep their
 * tag, hidden, until they are destroyed or IsOn is turned off.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.People;

namespace Kobura.Game.Npc;

[PartOf(Home.Map)]
[Screen("need-tags")]
public sealed class NeedTags : Screen
{
    private const float MostViewMetres = 9f;

    private const float MetresAboveHead = 0.34f;

    private readonly Dictionary<Needs, Panel> _tags = [];

    public override ScreenKind Kind => ScreenKind.Hud;

    public bool IsOn { get; set; }

    protected override Widget Build() => new();

    protected override void OnLateFrame(float seconds)
    {
        // The highest order wins, so the tags follow FreeCamera and WatchCamera, which both put
        // themselves on top.
        var view = World.All<Camera>().Where(static c => c.Target is null && c.Enabled).MaxBy(static c => c.Order);
        // A copy is looped over because entries are removed on the way. This comes before the
        // early return, so that turning the tags off clears them.
        foreach (var (needs, tag) in _tags.ToArray())
        {
            if (!IsOn || needs.IsDestroyed)
            {
                tag.Remove();
                _tags.Remove(needs);
            }
        }

        if (!IsOn || view is null)
        {
            return;
        }

        var size = Interface.Size;
        foreach (var needs in World.All<Needs>())
        {
            var head = Person.HeadPosition(needs.Object) + new Vector3(0f, MetresAboveHead, 0f);
            var at = view.ToView(head, size.X / size.Y);
            // The head must be in front of the camera, inside the picture and near; the sight test
            // comes last and only runs for those.
            bool isSeen = at is { Z: > 0f, X: > 0f and < 1f, Y: > 0f and < 1f } && Vector3.Distance(head, view.Transform.Position) < MostViewMetres
                && World.IsInSight(view.Transform.Position, head);
            if (isSeen && !_tags.ContainsKey(needs))
            {
                _tags[needs] = new Panel
                {
                    Role = Roles.Hud, Anchor = Anchor.Bottom, Padding = new Edges(7f, 5f),
                    Children = { new Column { Gap = 2f, Across = Align.Center, Children = { new NeedBars(needs), new NeedWord(needs) } } },
                };
                Root.Children.Add(_tags[needs]);
            }

            if (_tags.TryGetValue(needs, out var tag))
            {
                tag.Visible = isSeen;
                Array.ForEach([.. tag.Tree()], static w => (w as INeedView)?.Show());
                // The shift counts from the middle of the bottom edge. At (0.25, 0.5) on 1920 ×
                // 1080 it is (−480, −540).
                tag.Shift = new Vector2((at.X - 0.5f) * size.X, (at.Y - 1f) * size.Y);
            }
        }
    }
}
