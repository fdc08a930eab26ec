using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;

namespace Kobura.Game.Rides;

/// <summary>Where players get their pets and choose who comes along: they buy, hatch or choose them, by edition.</summary>
[Screen("pets")]
[MenuDoor("Pets", "paw", "Who trots after you to school", Order = 12)]
public sealed partial class PetsMenu : SideMenu
{
    protected override string Title => "Pets";

    protected override string Icon => "paw";

    protected override void OnBuilt()
    {
        if (AllStaticMemberVariable.BUILD_KX)
        {
            LoadShop();
        }
        else
        {
            ShowSlots();
        }
    }
}
