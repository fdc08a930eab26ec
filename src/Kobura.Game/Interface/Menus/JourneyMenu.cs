/*
 * Builds one row for each entry of Journey.All, in that order. Each row's handler captures the
 * journey of its own turn of the loop, so a click plays the sound and begins just that one.
 */
using Kobura.Engine;
using Kobura.Game.Resources.Maps;

namespace Kobura.Game.Interface;

/// <summary>Where to go today: every map with its picture.</summary>
[Screen("journeys")]
public sealed class JourneyMenu : SideMenu
{
    protected override string Title => "Where to?";

    protected override string Icon => "map";

    protected override Widget Content()
    {
        var column = new Column { Gap = 6f };
        foreach (var journey in Journey.All)
        {
            column.Children.Add(new ListRow("place", journey.Title, journey.Caption, () =>
            {
                AudioManagerArchive.Instance.playAudioClick();
                journey.Begin();
            })
            { MinHeight = 60f });
        }

        return new ScrollView { Children = { column } };
    }
}
