/*
 * Sets the spring values for the backpack's sway; Sway does the work.
 */
namespace Kobura.Stage.People;

internal sealed class BagSway() : Sway(new Spring(Pull: 200f, Damping: 9f), push: 1.5f, missed: 0.35f, most: 0.07f);
