/*
 * Names three nose forms, with Dot as the default value.
 */
namespace Kobura.Stage.People;

public enum Nose
{
    Dot,

    Snub,

    Straight,
}
