namespace Marrowgate;

/// <summary>
/// A player's words inside a text that has tags and keys of its own: their signs travel as private characters, and are drawn
/// as what they stand for. The server compiles this file, too.
/// </summary>
static class TypedWords
{
    const string Signs = "<>{}";
    const char Private = '\uE000';

    public static string AsTyped(this string typed) =>
        typed.AsSpan().IndexOfAny(Signs) < 0 ? typed : string.Concat(typed.Select(c => Signs.Contains(c) ? (char)(Private + c) : c));

    public static char Shown(char c) => c is >= Private and < (char)(Private + 128) ? (char)(c - Private) : c;
}
