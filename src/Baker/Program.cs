Console.WriteLine("Dova");
