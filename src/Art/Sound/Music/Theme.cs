namespace Marrowgate.Art.Sound;

/// <summary>Four phrases: the motif, its answer, a turn away and the way home. Fixed tones are the bones, "?" the flesh.</summary>
public sealed record Theme(string Motif, string Answer, string Turn, string Return)
{
    public Phrase[] Phrases => [Phrase.Read(Motif), Phrase.Read(Answer), Phrase.Read(Turn), Phrase.Read(Return)];
}
