/*
 * Names three jaw outlines, with Full as the default value.
 */
namespace Kobura.Stage.People;

public enum Jaw
{
    Full,
    Long,

    Pointed,
}
