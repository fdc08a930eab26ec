using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Npc;
using Kobura.Game.Places;
using Kobura.Game.Places.Town;
using Kobura.Game.Story;

namespace Kobura.Tour;

/// <summary>Away from school.</summary>
internal static class OtherPlaces
{
    /// <summary>To another map and back.</summary>
    [Stop(50)]
    public static void Island(Guide g)
    {
        g.Click("Places");
        g.Watch(2f);
        g.Picture("places");
        g.Click("Lighthouse island");
        g.Until(static () => GameState.World.Find("MainCamera") is not null, "the island");
        g.Picture("island");
        g.Pause();
        g.Click("leave");
        g.AwaitStart();
    }

    /// <summary>The editions that begin with a footer.</summary>
    [Stop(1000)]
    public static void OtherEdition(Guide g)
    {
        EditionStart.Begin(GameState.World, AllStaticMemberVariable.GAME_SET.VW);
        g.Until(static () => GameState.World.Interface.Screen<MimzuFooterNavigationManager>() is not null, "the footer");
        g.Picture("other-edition");
        g.Click("You");
        g.Picture("other-edition-panel");
    }
}
