/*
 * Lets 90 pieces fall over its area once, within five seconds of the first paint. Each piece's
 * place follows from its index, the age and the area, so only the start time is stored. KeepMoving
 * is called only until the time is up.
 */
using System.Numerics;
using Kobura.Engine;

namespace Kobura.Game.Cards;

internal sealed class Confetti : Widget
{
    private const int Pieces = 90;

    private const float FallSeconds = 5f;

    private static readonly Color[] Colors = [Color.FromHex("#FFD257"), Color.FromHex("#F39AC0"), Color.FromHex("#7CC7F2"), Color.FromHex("#8FE0A0"), Color.FromHex("#C9A6F5")];

    private double _startTime = double.NaN;

    public Confetti() => IsClickThrough = true;

    protected override void Paint(Painter painter, Style style)
    {
        _startTime = double.IsNaN(_startTime) ? painter.Now : _startTime;
        float age = (float)(painter.Now - _startTime);
        if (age > FallSeconds)
        {
            return;
        }

        painter.KeepMoving();
        for (int i = 0; i < Pieces; i++)
        {
            // Multiples of these two numbers spread the pieces evenly without random numbers.
            float along = i * 0.618034f % 1f, late = i * 0.754878f % 1f, sways = MathF.Sin((age * 3f) + i);
            // Share of the height fallen so far. A piece with late = 0.5 sets off after 0.8
            // seconds and falls 0.42 of the height per second.
            float fallen = (age - (late * 1.6f)) * (0.32f + (late * 0.2f));
            if (fallen is < 0f or > 1.1f)
            {
                continue;
            }

            var at = new Vector2(Area.X + (along * Area.Width) + (sways * 22f), Area.Y + (fallen * Area.Height) - 20f);
            var color = Colors[i % Colors.Length].WithAlpha(Math.Clamp(FallSeconds - age, 0f, 1f));
            if (i % 4 == 0)
            {
                painter.Icon("star-full", at, 20f, color);
            }
            else
            {
                // Swings between 3 and 12, so the piece seems to spin.
                float wide = 3f + (9f * MathF.Abs(MathF.Cos((age * 5f) + i)));
                painter.Fill(new Rect(at.X - (wide / 2f), at.Y - 5f, wide, 10f), color, 2f);
            }
        }
    }
}
