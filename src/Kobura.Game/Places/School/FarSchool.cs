/*
 * Builds a simplified school as one Prop: a roofed block with panes on its +Z side only, and the
 * complete ClockTower model on top.
 */
using System.Numerics;
using Kobura.Stage.Models;

namespace Kobura.Game.Places.School;

internal static class FarSchool
{
    public static readonly Prop Prop = new(static m =>
    {
        m.Post(Palette.Cream, 0f, -2f, 0f, 30f, 9.5f, 8f);
        m.Post(Palette.Roof, 0f, 7.5f, 0f, 31f, 0.5f, 9f, 0.1f);
        for (int i = 0; i < 30; i++)
        {
            // Ten columns by three rows, as i / 10 is a whole-number division.
            m.Paint(Palette.Sky, i % 3 == 0 ? Finish.Pane : Finish.LitPane).Post(new Vector3(((i % 10) - 4.5f) * 2.9f, 0.9f + (i / 10 * 2.3f), 4f), 1.8f, 1.2f, 0.1f);
        }

        // Starts 0.2 below the roof slab's top at 8, which leaves no gap.
        m.Put(ClockTower.Draw(), new Vector3(0f, 7.8f, 1.5f));
    });
}
