/*
 * Lets NeedTags and SchoolWatch update need widgets without knowing their types.
 */
namespace Kobura.Game.Npc;

internal interface INeedView
{
    void Show();
}
