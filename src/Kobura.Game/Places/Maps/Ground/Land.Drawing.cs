using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places.Building;

namespace Kobura.Game.Places.Maps;

internal sealed partial class Land
{
    /// <summary>What people walk on.</summary>
    public Mesh Surface { get => field ??= Net(static (_, _) => Color.White).ToMesh("land"); private set; }

    /// <summary>The land with its ways.</summary>
    public Model Draw()
    {
        var m = new Model();
        m.Paint(Color.White, Finish).Add(Net(Colors), Matrix4x4.Identity);
        foreach (var way in Ways)
        {
            float half = way.Width / 2f;
            Strip(m.Paint(way.Color, Building.Finish.Airy), way, -half, half, way.Lift);
            if (way.Edge is { } edge)
            {
                Strip(m.Paint(edge, Building.Finish.Airy), way, -half - 0.14f, -half, way.Lift + 0.03f);
                Strip(m.Paint(edge, Building.Finish.Airy), way, half, half + 0.14f, way.Lift + 0.03f);
            }
        }

        return m;
    }

    private Shapes.Draft Net(Func<Vector3, Vector3, Color> paint)
    {
        var draft = new Shapes.Draft();
        for (int j = 0; j <= _rows; j++)
        {
            for (int i = 0; i <= _columns; i++)
            {
                var at = new Vector3(Min.X + (i * Cell), At(i, j), Min.Y + (j * Cell));
                var normal = Vector3.Normalize(new Vector3(
                    At(Math.Max(i - 1, 0), j) - At(Math.Min(i + 1, _columns), j), 2f * Cell, At(i, Math.Max(j - 1, 0)) - At(i, Math.Min(j + 1, _rows))));
                draft.Corner(at, normal, paint(at, normal));
                if (i > 0 && j > 0)
                {
                    int c = (j * (_columns + 1)) + i;
                    draft.Quad(c, c - 1, c - _columns - 2, c - _columns - 1);
                }
            }
        }

        return draft;
    }

    /// <summary>A band along a way that lies on the ground, from one distance from its middle to another.</summary>
    private void Strip(Shapes.Draft draft, Way way, float left, float right, float lift)
    {
        int across = Math.Max(1, (int)MathF.Ceiling((right - left) / 1.2f));
        int first = draft.CornerCount;
        for (int i = 0; i < way.Line.Count; i++)
        {
            var along = way.Line[Math.Min(i + 1, way.Line.Count - 1)] - way.Line[Math.Max(i - 1, 0)];
            var aside = Vector3.Normalize(new Vector3(along.Z, 0f, -along.X));
            for (int k = 0; k <= across; k++)
            {
                var at = way.Line[i] + (aside * (left + ((right - left) * k / across)));
                draft.Corner(On(at.X, at.Z) + new Vector3(0f, lift, 0f), Vector3.UnitY);
                if (i > 0 && k > 0)
                {
                    int c = first + (i * (across + 1)) + k;
                    draft.Quad(c, c - 1, c - across - 2, c - across - 1);
                }
            }
        }
    }
}
