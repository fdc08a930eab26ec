/*
 * Keeps a name and a hobby under each person of a gallery scene. Build makes one column per person
 * and pairs it with the scene object found by key, so the people must already be in the world by
 * then. OnFrame projects each paired object through the camera of View and moves its column there.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Npc;

internal sealed class GalleryNames : Screen
{
    private const float NameWidth = 150f;
    private readonly List<(SceneObject Person, Widget Name)> _names = [];

    public IReadOnlyList<SchoolPerson> People { get; set; } = [];

    public SceneObject View { get; set; } = null!;

    public override ScreenKind Kind => ScreenKind.Hud;

    protected override Widget Build()
    {
        var all = new Widget();
        foreach (var person in People)
        {
            var name = new Column
            {
                Gap = 0f,
                Width = NameWidth,
                Anchor = Anchor.TopLeft,
                Children =
                {
                    new Label(person.Name) { Verbatim = true, Bold = true, TextSize = 15f, TextAlign = Align.Center, Wrap = false },
                    new Label(person.Hobby) { TextSize = 12f, TextAlign = Align.Center, Wrap = false },
                },
            };
            _names.Add((World.Find(person.Key)!, name));
            all.Children.Add(name);
        }

        return all;
    }

    protected override void OnFrame(float seconds)
    {
        var size = Interface.Size;
        foreach (var (person, name) in _names)
        {
            // ToView gives fractions of the window, so they are scaled by its size. Half of
            // NameWidth centres the column: 0.5 in a window 1000 wide gives a left margin of 500 -
            // 75 = 425.
            var at = View.Get<Camera>()!.ToView(person.Transform.Position, size.X / size.Y);
            name.Margin = new Edges((at.X * size.X) - (NameWidth / 2f), (at.Y * size.Y) + 6f, 0f, 0f);
        }
    }
}
