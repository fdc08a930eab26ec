using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Paints distance shapes with smooth edges into a rectangle of a picture. Every pixel has a place in space: by
/// default its flat place from (0, 0) at the top left, or the place on the modelled surface that will wear it, so that
/// a button is painted where it sits on the coat and nothing gets stretched.
/// </summary>
public sealed class Canvas
{
    private const int Tile = 8;

    private readonly Picture _picture;
    private readonly (int X, int Y, int Width, int Height) _area;
    private readonly Vector3[] _places;

    /// <param name="place">Gives the place of a point of the area, counted from 0 to 1 from its top left.</param>
    public Canvas(Picture picture, (int X, int Y, int Width, int Height)? area = null, Func<Vector2, Vector3>? place = null)
    {
        _picture = picture;
        _area = area ?? (0, 0, picture.Width, picture.Height);
        _places = new Vector3[_area.Width * _area.Height];
        for (int y = 0; y < _area.Height; y++)
        {
            for (int x = 0; x < _area.Width; x++)
            {
                var at = new Vector2((x + 0.5f) / _area.Width, (y + 0.5f) / _area.Height);
                _places[(y * _area.Width) + x] = place is null ? new Vector3(x + 0.5f, y + 0.5f, 0f) : place(at);
            }
        }
    }

    /// <summary>Paints the whole area.</summary>
    public Canvas Fill(Color color) => Fill(static _ => -1e6f, color);

    /// <summary>Paints the inside of a shape; <paramref name="soft"/> blurs its edge over that distance.</summary>
    public Canvas Fill(DistanceShape shape, Color color, float soft = 0f) => Fill(shape, _ => color, soft);

    /// <summary>Paints the inside of a shape with a colour that changes from place to place.</summary>
    public Canvas Fill(DistanceShape shape, Func<Vector3, Color> color, float soft = 0f)
    {
        for (int top = 0; top < _area.Height; top += Tile)
        {
            for (int left = 0; left < _area.Width; left += Tile)
            {
                var (right, bottom) = (Math.Min(left + Tile, _area.Width) - 1, Math.Min(top + Tile, _area.Height) - 1);
                var middle = Place((left + right) / 2, (top + bottom) / 2);
                float reach = MathF.Max(
                    MathF.Max((Place(left, top) - middle).Length(), (Place(right, bottom) - middle).Length()),
                    MathF.Max((Place(right, top) - middle).Length(), (Place(left, bottom) - middle).Length()));
                if (shape(middle) <= (reach * 1.5f) + soft)
                {
                    FillTile(left, top, right, bottom, shape, color, soft);
                }
            }
        }

        return this;
    }

    /// <summary>Paints a line along a shape's edge.</summary>
    public Canvas Line(DistanceShape shape, float width, Color color) => Fill(p => MathF.Abs(shape(p)) - (width / 2f), color);

    private void FillTile(int left, int top, int right, int bottom, DistanceShape shape, Func<Vector3, Color> color, float soft)
    {
        for (int y = top; y <= bottom; y++)
        {
            for (int x = left; x <= right; x++)
            {
                var p = Place(x, y);
                float pixel = (Place(x > 0 ? x - 1 : x + 1, y) - p).Length() + (Place(x, y > 0 ? y - 1 : y + 1) - p).Length();
                float cover = Math.Clamp(0.5f - (shape(p) / MathF.Max(MathF.Max(pixel / 2f, soft), 1e-6f)), 0f, 1f);
                if (cover > 0f)
                {
                    Blend(_area.X + x, _area.Y + y, color(p), cover);
                }
            }
        }
    }

    private Vector3 Place(int x, int y) => _places[(y * _area.Width) + x];

    private void Blend(int x, int y, Color color, float cover)
    {
        float a = color.A / 255f * cover;
        var under = _picture[x, y];
        float rest = under.A / 255f * (1f - a);
        float sum = a + rest;
        if (sum > 0f)
        {
            byte Mix(byte top, byte below) => (byte)MathF.Round(((top * a) + (below * rest)) / sum);
            _picture[x, y] = new Color(Mix(color.R, under.R), Mix(color.G, under.G), Mix(color.B, under.B), (byte)MathF.Round(sum * 255f));
        }
    }
}
