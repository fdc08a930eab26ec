/*
 * Hands the picked path, or null, to a callback instead of returning it.
 */
namespace Kobura.Engine;

public interface IFilePicker
{
    void PickPicture(Action<string?> done);
}
