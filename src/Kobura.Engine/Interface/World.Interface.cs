/*
 * Gives the world short names for its interface and input, fetched through Get.
 */
namespace Kobura.Engine;

public sealed partial class World
{
    public UserInterface Interface => Get<UserInterface>();

    public Input Input => Get<Input>();
}
