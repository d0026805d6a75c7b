namespace Marrowgate.Content.Rules;

/// <summary>Tips are texts and nothing else, so their table follows from the texts.</summary>
public static class Tips
{
    public static void Write(TableBook book)
    {
        // The blank keeps them off the colon that they stand behind.
        foreach (var name in book.Texts.Names("tip"))
            book.Add("Tips", name["tip.".Length..], $" {{{name}}}");
    }
}
