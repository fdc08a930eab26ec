using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Places.Maps;

/// <summary>Has the pictures of all maps taken while players are in the first menus, so that they are there when somebody looks.</summary>
[PartOf(Home.Game)]
public sealed class PicturesAhead : Manager<PicturesAhead>
{
    // The menu's own people and things come first.
    private const float Patience = 3f;

    protected override void OnStart() => StartRoutine(Take());

    private IEnumerable<Wait> Take()
    {
        var studio = World.Get<PictureStudio>();
        foreach (var journey in Journey.All)
        {
            do
            {
                yield return Wait.Until(IsInMenu);
                yield return Wait.RealSeconds(Patience);
            }
            while (!IsInMenu());

            studio.TakeAhead(PlacePictures.Of(journey));
            yield return Wait.Until(() => studio.IsFree);
        }
    }

    /// <summary>Other menus may want pictures of their own, which come first.</summary>
    private bool IsInMenu() =>
        World.Get<Graphics>().HasWindow && World.Interface.Screen<StartMenu>() is not null && World.Interface.Screen<SideMenu>() is null or WelcomeAIManager;
}
