/*
 * Builds the table files from the first folder into the second, returning 1 for wrong arguments or
 * a SourceException.
 */
using Marrowgate.Content;
using Marrowgate.Content.Sources;

if (args.Length != 2)
{
    Console.Error.WriteLine("Makes the table files. Arguments: the folder \"content\", and the folder for what is made.");
    return 1;
}
try
{
    TableBook.Make(args[0]).Write(args[1]);
    return 0;
}
catch (SourceException error)
{
    Console.Error.WriteLine(error.Message);
    return 1;
}
