/*
 * Makes one student's row with name, worst need, need bars and a small button for each view of
 * WatchCamera. A click on the row itself passes −1 to the watch callback, and a small button
 * passes its own number. The need widgets are INeedViews, so SchoolWatch can update them without
 * building the row again.
 */
using Kobura.Engine;

namespace Kobura.Game.Npc;

internal sealed class StudentRow : Button
{
    /// <summary>
    /// One icon for each view, in the order of WatchCamera's offsets; a further view there needs a
    /// further icon here.
    /// </summary>
    private static readonly string[] CameraIcons = ["up", "back", "forward"];

    /// <param name="watch">Called with the number of the chosen camera, or -1 for the next one.</param>
    public StudentRow(Mind who, bool isWatched, Action<int> watch)
    {
        (Role, Name, Selected, Clicked, Padding) = (Roles.Item, who.Object.Name, isWatched, () => watch(-1), new Edges(10f, 2f));
        var row = new Row
        {
            Gap = 6f,
            Across = Align.Center,
            Children =
            {
                new Column
                {
                    Grow = 1f,
                    Gap = 0f,
                    Children =
                    {
                        new Label(who.Object.Name) { Wrap = false, TextSize = 15f },
                        who.Object.Get<Needs>() is { } lacks ? new NeedWord(lacks) : null,
                    },
                },
                who.Object.Get<Needs>() is { } needs ? new NeedBars(needs) : null,
            },
        };
        for (int i = 0; i < WatchCamera.ViewCount; i++)
        {
            // The click comes after the loop, when i has reached ViewCount. Without this copy,
            // each button would pass that number.
            int side = i;
            // Names count from 1, so view 0 of a student is found as the name followed by "/1".
            row.Children.Add(new Button("", () => watch(side), Roles.Quiet, CameraIcons[i])
            {
                Name = $"{Name}/{i + 1}", Tip = "Go along with this camera", Width = 26f, Padding = 3f, IconSize = 16f, Margin = new Edges(i == 0 ? 4f : -4f, 0f, 0f, 0f),
            });
        }

        Children.Add(row);
    }
}
