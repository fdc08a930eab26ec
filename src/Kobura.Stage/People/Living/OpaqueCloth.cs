using Kobura.Engine;

namespace Kobura.Stage.People;

/// <summary>Keeps what players paint on clothes opaque: clear places show the cloth below, and tones of skin turn into the grey of linen.</summary>
public static class OpaqueCloth
{
    public static Picture Of(Picture picture, Picture cloth)
    {
        var dressed = new Picture(picture.Width, picture.Height);
        for (int y = 0; y < picture.Height; y++)
        {
            for (int x = 0; x < picture.Width; x++)
            {
                dressed[x, y] = Of(picture[x, y], cloth[x * cloth.Width / picture.Width, y * cloth.Height / picture.Height]);
            }
        }

        return dressed;
    }

    internal static Color Of(Color paint, Color cloth) => paint.A == 0 ? cloth : WithoutSkinTone(Color.Lerp(cloth, paint with { A = 255 }, paint.A / 255f));

    private static Color WithoutSkinTone(Color color)
    {
        var (hue, saturation, value) = color.ToHsv();
        return hue is > 8f and < 38f && saturation is > 0.12f and < 0.68f && value > 0.3f
            ? Color.FromHsv(hue, saturation * 0.22f, value)
            : color;
    }
}
