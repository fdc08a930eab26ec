/*
 * Lets a component report busy hands to Equipment, which asks in each frame and then hides all but
 * a gift.
 */
namespace Kobura.Game.Customization;

internal interface IFillsHands
{
    bool FillsHands { get; }
}
