/*
 * Runs the packer on the two folders given as arguments. The exit code is 1 for a wrong number of
 * arguments or an AggregateException, and 0 after a full run.
 */
using Marrowgate.Art;
using Marrowgate.Art.Build;

if (args.Length != 2)
{
    Console.Error.WriteLine("Paints and packs everything that is seen and heard. Arguments: the checkout, and the folder for the bundles.");
    return 1;
}
try
{
    new Packer(args[0], args[1], new Cache(Cache.DefaultFolder), Contents.Bundles, Progress.Say).Run();
}
catch (AggregateException crash)
{
    // A quiet build shows only lines of this form.
    Console.Error.WriteLine($"Art : error PAINT: {crash.InnerException}");
    return 1;
}
finally
{
    Progress.End();
}
return 0;
