// Prints one line to the standard output and then ends.
Console.WriteLine("Dova");
