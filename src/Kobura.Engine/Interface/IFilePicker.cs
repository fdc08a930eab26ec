namespace Kobura.Engine;

public interface IFilePicker
{
    /// <summary>Calls back once with the picture's file, or with null if the player chose none.</summary>
    void PickPicture(Action<string?> done);
}
